CREATE TABLE scores (board TEXT NOT NULL, grp INTEGER NOT NULL, uid INTEGER NOT NULL, points INTEGER NOT NULL, PRIMARY KEY (board, uid));
CREATE INDEX scores_group ON scores (board, grp);

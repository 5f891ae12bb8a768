-- A group of one season or event. Its neighbours are a matter of dice, and stand near the trophies of whoever came first.
CREATE TABLE boards (
    id INTEGER PRIMARY KEY AUTOINCREMENT, kind TEXT NOT NULL, period INTEGER NOT NULL, league INTEGER NOT NULL,
    trophies INTEGER NOT NULL, starts INTEGER NOT NULL, ends INTEGER NOT NULL);
CREATE INDEX boards_period ON boards (kind, period, league);

-- The real players of a group, in the order of their coming. Each keeps their own row up to date, so a board loads no players.
CREATE TABLE scores (id INTEGER PRIMARY KEY AUTOINCREMENT, board INTEGER NOT NULL, uid INTEGER NOT NULL, points INTEGER NOT NULL, json TEXT NOT NULL);
CREATE UNIQUE INDEX scores_board ON scores (board, uid);
CREATE INDEX scores_uid ON scores (uid);

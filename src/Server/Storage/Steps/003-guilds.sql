CREATE TABLE guilds (gid INTEGER PRIMARY KEY, beat INTEGER NOT NULL, json TEXT NOT NULL);
CREATE TABLE members (uid INTEGER PRIMARY KEY, gid INTEGER NOT NULL, rank INTEGER NOT NULL, joined INTEGER NOT NULL, points INTEGER NOT NULL);
CREATE INDEX members_gid ON members (gid);

-- Who has asked to join which guild.
CREATE TABLE knocks (id INTEGER PRIMARY KEY AUTOINCREMENT, gid INTEGER NOT NULL, uid INTEGER NOT NULL, at INTEGER NOT NULL, UNIQUE (uid, gid));
CREATE INDEX knocks_gid ON knocks (gid);

-- What the members of a guild ask each other for.
CREATE TABLE requests (id INTEGER PRIMARY KEY AUTOINCREMENT, gid INTEGER NOT NULL, uid INTEGER NOT NULL, json TEXT NOT NULL);
CREATE INDEX requests_gid ON requests (gid);
CREATE INDEX requests_uid ON requests (uid);

-- The room of guild 0 is everybody's.
CREATE TABLE chat (id INTEGER PRIMARY KEY AUTOINCREMENT, gid INTEGER NOT NULL, json TEXT NOT NULL);
CREATE INDEX chat_gid ON chat (gid, id);

-- Each player has a few places for answers, which are used in turn.
DROP TABLE replies;
CREATE TABLE replies (place INTEGER PRIMARY KEY, request TEXT NOT NULL, reply TEXT NOT NULL);

-- Tells a request for a device's secret that comes a second time.
ALTER TABLE secrets ADD COLUMN origin BLOB;

CREATE TABLE standings (uid INTEGER PRIMARY KEY, trophies INTEGER NOT NULL, seen INTEGER NOT NULL);
CREATE INDEX standings_trophies ON standings (trophies);

-- A battle between two real players is a row for each of them.
CREATE TABLE history (id INTEGER PRIMARY KEY AUTOINCREMENT, uid INTEGER NOT NULL, at INTEGER NOT NULL, unseen INTEGER NOT NULL, json TEXT NOT NULL);
CREATE INDEX history_uid ON history (uid, at);

CREATE TABLE mail (id INTEGER PRIMARY KEY AUTOINCREMENT, uid INTEGER NOT NULL, expires INTEGER, json TEXT NOT NULL);
CREATE INDEX mail_uid ON mail (uid);

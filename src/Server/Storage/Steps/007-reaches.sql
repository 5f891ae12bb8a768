-- How far above the trophies of whoever came first the neighbours of a group may stand. Those that were running keep theirs.
ALTER TABLE boards ADD COLUMN above INTEGER NOT NULL DEFAULT 700;

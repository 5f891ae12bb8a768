-- The best rank for which a player has had the prize. With a clock that is set back, a season or an event may end more than once.
ALTER TABLE scores ADD COLUMN paid INTEGER NOT NULL DEFAULT 65535;

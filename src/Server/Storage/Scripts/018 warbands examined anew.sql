-- By the game's own formula, as its player reads it. The power by which warbands are matched and ranked knows more.
ALTER TABLE warbands ADD COLUMN own_power integer NOT NULL DEFAULT 0;
-- What others meet is made by other rules than before: the server goes through all of them in the next minutes.
UPDATE warbands SET own_power = power, examined = 0;

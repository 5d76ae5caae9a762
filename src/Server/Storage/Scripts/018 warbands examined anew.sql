-- What others meet is made by other rules than before: the server goes through all of them in the next minutes.
UPDATE warbands SET examined = 0;

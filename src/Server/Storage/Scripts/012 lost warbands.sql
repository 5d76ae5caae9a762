-- Numbers of warbands that were founded after a backup and lost when that was restored. Their games still know them by these.
CREATE TABLE lost_warbands (first integer PRIMARY KEY, last integer NOT NULL);

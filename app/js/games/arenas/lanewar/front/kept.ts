/** Under which keys the browser keeps what belongs to the player. */
export const PROF_KEY = 'orvane_lanewar_profile';
export const SEL_KEY = 'orvane_lanewar_selection';
export const COL_KEY = 'orvane_lanewar_collection';

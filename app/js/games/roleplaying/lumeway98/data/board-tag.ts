/** Written by `make/make.mjs tag`: machines that play together compare these. */
export const SIM_TAG = '5b62646b';
export const SIM_SOLO = 'befb463f';
export const SIM_CREW = '34c4fdc9';

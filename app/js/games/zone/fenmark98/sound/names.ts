/** Sounds that the rules ask for by name; whatever a name is made of stands in `sounds.ts`. */
export type GameSound = string;

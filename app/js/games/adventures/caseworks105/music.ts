import type { Game } from '../kit/stage/game.ts';

/** Advertisers pay for the music of the net; without them it is quiet. */
export const netMusic = ({ f }: Game): string => (f.popOff ? 'quiet105' : 'net105');

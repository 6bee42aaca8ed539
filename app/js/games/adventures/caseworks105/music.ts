import type { Game } from '../kit/stage/game.ts';

/** Advertisers pay for the music of the net; without them it is quiet. */
export const netMusic = ({ flags }: Game): string => (flags.popOff ? 'quiet105' : 'net105');

import { Words } from '#kits/games/words.ts';
import { english } from '../english.ts';

export const words = new Words(english);
export const { say } = words;

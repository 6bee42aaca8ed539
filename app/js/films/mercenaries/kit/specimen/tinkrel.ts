// The mechanic from all sides: node tools/film.mjs app/js/films/mercenaries/kit/specimen/tinkrel.ts sheet.png --every 1
import { tinkrelHeight, VossikTinkrel } from '../heroes/tinkrel.ts';
import { fromAllSides } from './from-all-sides.ts';

export const film = fromAllSides(VossikTinkrel, tinkrelHeight);

// The explosives expert from all sides: node tools/film.mjs app/js/films/mercenaries/kit/specimen/grennik.ts sheet.png --every 1
import { grennikHeight, VossikGrennik } from '../heroes/grennik.ts';
import { fromAllSides } from './from-all-sides.ts';

export const film = fromAllSides(VossikGrennik, grennikHeight);

// The marksman from all sides: node tools/film.mjs app/js/films/mercenaries/kit/specimen/farsel.ts sheet.png --every 1
import { farselHeight, VossikFarsel } from '../heroes/farsel.ts';
import { fromAllSides } from './from-all-sides.ts';

export const film = fromAllSides(VossikFarsel, farselHeight, {
  first: { lidU: 0.3, lidL: 0.15, browDown: 0.3 },
  far: 3.3,
  middle: 1,
});

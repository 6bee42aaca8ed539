// node tools/render-scores.mjs [SONG…]: plays the sung songs of sites and packs them into app/content/SITE/SONG.mp3.
//   They stand in `app/js/sites/SITE/sung/SONG.ts` and export their `score`. Those of films: tools/film-content.mjs.
import { existsSync, readdirSync } from 'node:fs';
import { nameOf, roomsOf } from './rooms.mjs';
import { packSound, playScore } from './sound.mjs';

const wanted = process.argv.slice(2);

for (const room of roomsOf('sites')) {
  const songs = existsSync(`${room}/sung`) ? readdirSync(`${room}/sung`).map((file) => file.replace('.ts', '')) : [];
  for (const song of songs.filter((name) => wanted.length === 0 || wanted.includes(name))) {
    await packSound(await playScore(`${room}/sung/${song}.ts`), `app/content/${nameOf(room)}/${song}.mp3`);
  }
}

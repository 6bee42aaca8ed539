// node tools/film-content.mjs [--sound] [--pictures] FILM…: the sound of films, and the pictures that their sites show.
//   The sound is played by the film's `sound.ts` or its `score.ts`. Pictures are taken out of the film at the `stills` of
//   its `video.ts` or `clip.ts`, and for the channels whose pictures come out of it. Without FILM, all are made anew.
import { existsSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { parseArgs } from 'node:util';
import { openCinema } from './cinema.mjs';
import { withPage } from './pages.mjs';
import { nameOf, roomsOf } from './rooms.mjs';
import { load, packSound, playScore, playSound } from './sound.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { sound: { type: 'boolean' }, pictures: { type: 'boolean' } },
});
const everything = !values.sound && !values.pictures;
const rooms = roomsOf('films').filter((room) => positionals.length === 0 || positionals.includes(nameOf(room)));
const channelFiles = readdirSync('app/js/films/channels').map((file) => `app/js/films/channels/${file}`);
const channels = await Promise.all(channelFiles.map(async (file) => (await load(file)).channel));

/** What the film's site knows of it, and the names of its pictures there. */
async function entryOf(room) {
  if (existsSync(`${room}/clip.ts`)) {
    const { clip } = await load(`${room}/clip.ts`);
    const still = { width: 512, height: 288, type: 'image/jpeg' };
    return { ...clip, still, nameStill: (number) => `app/content/poligon/${clip.id}-${number}.jpg` };
  }
  const { video } = await load(`${room}/video.ts`);
  return {
    ...video,
    sound: video.sound && `content/Zevvo/${video.sound}`,
    still: { width: 240, height: 180 },
    nameStill: (number) => `app/content/Zevvo/thumbs/${video.id}-${number}.png`,
  };
}

async function makeSound(room, { title, sound }) {
  if (!sound) return;
  const played = existsSync(`${room}/sound.ts`)
    ? await playSound(`${room}/sound.ts`, title)
    : await playScore(`${room}/score.ts`);
  await packSound(played, `app/${sound}`);
}

/** Every picture that comes out of this film; a cut is in shares of the picture's width. */
function picturesOf(film, { stills, still, nameStill }) {
  const ofFilm = stills.map((at, index) => ({ path: nameStill(index + 1), at, ...still }));
  const ofChannels = channels.flatMap(({ user, avatar, banner }) => [
    ...(avatar.film === film
      ? [
          {
            path: `app/content/Zevvo/avatars/${user}.png`,
            at: avatar.at,
            cut: [avatar.x, avatar.y, avatar.width, avatar.width],
            width: 96,
            height: 96,
          },
        ]
      : []),
    ...(banner?.film === film
      ? [
          {
            path: `app/content/Zevvo/banners/${user}.png`,
            at: banner.at,
            cut: [0, banner.y, 1, 0.16],
            width: 780,
            height: 125,
          },
        ]
      : []),
  ]);
  return [...ofFilm, ...ofChannels];
}

async function makePictures(room, entry) {
  await withPage({}, async (page) => {
    await openCinema(page, nameOf(room));
    for (const { path, ...picture } of picturesOf(nameOf(room), entry)) {
      const data = await page.evaluate((wanted) => globalThis.cinema.still(wanted), picture);
      mkdirSync(dirname(path), { recursive: true });
      writeFileSync(path, Buffer.from(data, 'base64'));
      console.log(path);
    }
  });
}

for (const room of rooms) {
  const entry = await entryOf(room);
  if (everything || values.sound) await makeSound(room, entry);
  if (everything || values.pictures) await makePictures(room, entry);
}

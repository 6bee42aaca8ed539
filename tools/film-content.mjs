// node tools/film-content.mjs FILM…: the pictures that sites show of films. Their sound: tools/render-sound.mjs.
//   Pictures are taken out of the film at the `stills` of its `video.ts` or `clip.ts`, and for the channels whose pictures
//   come out of it. Without FILM, all are made anew.
import { existsSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { openCinema } from './cinema.mjs';
import { withPage } from './pages.mjs';
import { nameOf, roomsOf } from './rooms.mjs';
import { load } from './sound.mjs';

const wanted = process.argv.slice(2);
const rooms = roomsOf('films').filter((room) => wanted.length === 0 || wanted.includes(nameOf(room)));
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
    still: { width: 240, height: 180 },
    nameStill: (number) => `app/content/Zevvo/thumbs/${video.id}-${number}.png`,
  };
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
      const data = await page.evaluate((still) => globalThis.cinema.still(still), picture);
      mkdirSync(dirname(path), { recursive: true });
      writeFileSync(path, Buffer.from(data, 'base64'));
      console.log(path);
    }
  });
}

for (const room of rooms) await makePictures(room, await entryOf(room));

// node tools/icon-sheet.mjs OUT.png [WORD...]: all pixel art on one sheet, as the browser draws it.
//   Each picture stands large and small at its own size, on the grey of windows and the teal of the desktop, and
//   enlarged four times. WORDS choose the keys that contain one of them; `gif-` shows the moving pictures of the web.
import { existsSync } from 'node:fs';
import { withPage } from './pages.mjs';
import { nameOf, roomsOf } from './rooms.mjs';

const [picture = 'icon-sheet.png', ...words] = process.argv.slice(2);
const rooms = ['programs', 'sites', 'games'].flatMap(roomsOf).filter((room) => existsSync(`${room}/icon.ts`));
const files = rooms.map((room) => [nameOf(room), `/${room.slice('app/'.length)}/icon.ts`]);

/** Runs in the page: finds the art of every program as the system itself would, and lays it out. */
async function layOut([files, words]) {
  const { Icons, addIcons, addLaterIcons } = await import('/js/shell/icons.ts');
  for (const [name, file] of files) {
    const { icon, icons } = await import(file);
    if (typeof icon === 'string') Icons[name] = icon;
    else addIcons({ [name]: icon, ...icons });
  }
  await addLaterIcons();
  const wanted = (key) => (words.length ? words.some((word) => key.includes(word)) : !key.startsWith('gif-'));
  const keys = Object.keys(Icons).filter(wanted);
  const box = (key, size, x, y) =>
    `<i style="left:${x}px;top:${y}px;width:${size}px;height:${size}px">${Icons[key]}</i>`;
  const moving = (key) => globalThis.webGif(key.slice(4), 4) + globalThis.webGif(key.slice(4), 1);
  const still = (key) => box(key, 128, 0, 0) + box(key, 32, 132, 2) + box(key, 16, 140, 40) + box(key, 32, 132, 66);
  const cell = (key) =>
    key.startsWith('gif-') ? `<p>${moving(key)}${key}</p>` : `<div>${still(key)}${box(key, 16, 140, 104)}${key}</div>`;
  document.head.innerHTML = `<style>
    body { margin: 4px; background: #c0c0c0; font: 10px sans-serif; }
    div { position: relative; display: inline-block; width: 168px; height: 14px; margin: 0 8px 4px 0;
      padding-top: 130px; background: linear-gradient(#008080, #008080) 130px 64px / 38px 64px no-repeat; }
    p { display: inline-block; margin: 4px; } i { position: absolute; }
  </style>`;
  document.body.innerHTML = keys.map(cell).join('');
  return keys.length;
}

await withPage({ viewport: { width: 1296, height: 800 } }, async (page) => {
  await page.goto('controls.html');
  const count = await page.evaluate(layOut, [files, words]);
  await page.screenshot({ path: picture, fullPage: true });
  console.log(`${picture} shows ${count} pictures`);
});

/*
 * Adds the goggles and the life of the net to a room: a button fixed to the screen, a status line,
 * advertisements and, with a cold about, falling handkerchiefs and sneezes. The wrapper at the end
 * appends the button to the room's hotspots and draws these layers after the room's own front. The
 * drawing keeps no state: what is seen follows from the flags and the game's clock. Whatever is
 * not wanted during talks and scenes asks isQuiet first.
 */
import type { Buf } from '../kit/paint/buffer.ts';
import { font } from '../kit/paint/font.ts';
import { C } from '../kit/paint/palette.ts';
import { Pen } from '../kit/paint/pen.ts';
import { blit, frameRect, rectFill } from '../kit/paint/tools.ts';
import type { Hotspot, Room, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { popup } from './view/props.ts';
import { body, PAIR, toggle } from './world.ts';

/** Where the button lies in the picture, below the box. */
export const BOX = { x: 291, y: 26, w: 28, h: 24 } as const;

/**
 * Needs the goggles and, in the real world, a room that has a copy. In the net the button shows
 * without a pair as well, with the site as the exception.
 */
const isShown = ({ flags, roomId }: Game): boolean =>
  Boolean(flags.goggles) && (Boolean(flags.vr) || roomId in PAIR) && roomId !== 'site';

/** The goggles, within reach in every room that has a copy. */
export const HUD: Hotspot = {
  id: 'hud',
  rect: [BOX.x, BOX.y, BOX.w, BOX.h],
  fixed: true,
  over: true,
  when: isShown,
  name: ({ flags }) => (flags.vr ? 'Снять очки' : 'Надеть очки'),
  look: ({ flags }: Game) =>
    flags.vr
      ? ['Очки на мне. Значит, ничего вокруг нет. Кроме цен.', 'За стеклом моя улица. Та, где пыль.']
      : [
          'Очки 2.0. Пробная версия, бесплатно. За всё остальное мир возьмёт сам.',
          'Внутри лейбл: «Не чинить. Обнимать».',
        ],
  use: toggle,
  exit: toggle,
  talk: 'plimb: Очки, мы вас надеваем! Не пугайтесь темноты, это Дровик!',
  items: { '*': 'В очки это не вставить. Там уже я.' },
};

const ads = [
  ['ПОЗДРАВЛЯЕМ!', 'Вы здесь.'],
  ['ОДИНОКИЙ СЕРВЕР', 'ищет поддержки.'],
  ['ВАША ШЛЯПА', 'устарела. Обновить?'],
  ['ОШИБКИ НЕТ.', 'Просто заскучали.'],
  ['ВЫ МИЛЛИОННЫЙ', 'Плимб!'],
  ['КУКИ?', 'Мы испекли.'],
  ['ЗАКРОЙТЕ МЕНЯ.', 'Нет, обнимите.'],
] as const;
const places = [
  [10, 28],
  [150, 30],
  [90, 34],
] as const;
/**
 * In seconds: one advertisement starts every 17 and stays for 4.5.
 */
const [every, lasts] = [17, 4.5];

const isQuiet = (g: Game) => g.mode === 'room' && !g.cutscene && !g.dialog && !g.closeup && !g.hideUI && !g.invOpen;

/** When the Internet has a cold, everything in it has one: handkerchiefs fall like snow. */
function feverDraw(frame: Buf, time: number): void {
  font.draw(frame, '38,2', 246, 6, C.red[4]);
  const pen = new Pen(frame);
  for (let rag = 0; rag < 12; rag++) {
    // Each rag has its own start and one of four speeds, 9 to 18 pixels a second. The rest by 230,
    // less 16, runs from above the picture to below it, so the jump back up is not seen. Rag 5
    // starts at 235, which wraps to 5, and is drawn at -11.
    const fall = (time * (9 + (rag % 4) * 3) + rag * 47) % 230;
    const [x, y] = [((rag * 61) % 320) + Math.sin(time + rag) * 9, fall - 16];
    const tilt = Math.sin(time * 2 + rag) * 2;
    pen.part(pen.poly([x, y + tilt, x + 6, y - tilt, x + 5, y + 5 - tilt, x - 1, y + 5 + tilt]), C.lilac, {
      b: 4,
      sh: 0,
      ol: C.purple[1],
    });
  }
}

/** In the net: who one is here, and whatever has something to offer. */
export function statusDraw(frame: Buf, g: Game): void {
  if (!g.flags.vr || !isQuiet(g)) return;
  const names = { small: 'МЕЛКИЙ', flat: 'ПЛОСКИЙ', light: 'ЛЁГКИЙ', usual: 'ОБЫЧНЫЙ' } as const;
  font.draw(frame, `${names[body(g)]}, СИЛА 3`, 78, 6, C.neonB[4]);
  if (g.flags.infected) feverDraw(frame, g.time);
  const age = g.time % every;
  // The first 17 seconds stay free. At 35 seconds the age is 1 and k is 2, so the third
  // advertisement shows at the third place; at 40 the age is 6 and nothing shows.
  if (g.flags.popOff || age > lasts || g.time < every) return;
  const k = Math.floor(g.time / every);
  // Three places and seven texts run round separately, so the same pair returns only after 21
  // turns.
  const [left, y] = places[k % places.length]!;
  const rows = ads[k % ads.length]!;
  const broad = Math.max(...rows.map(font.measure)) + 26;
  // The right edge may reach 288 at most, three pixels short of the button. A box 150 wide that
  // wants to start at 150 is moved to 138.
  const x = Math.min(left, BOX.x - 3 - broad); // Beside the button that ends all this.
  // Full size is reached after 0.2 seconds. Until then the box is drawn without text, which would
  // not fit into it.
  const grown = Math.min(1, age * 5);
  popup(new Pen(frame), x, y, Math.max(20, Math.round(broad * grown)), Math.max(18, Math.round(40 * grown)), k);
  if (grown < 1) return;
  for (const [row, text] of rows.entries()) font.draw(frame, text, x + 6, y + 12 + row * 11, C.white);
}

export function hudDraw(frame: Buf, g: Game): void {
  if (!isShown(g) || !isQuiet(g)) return;
  const { x, y, w, h } = BOX;
  // The kind is checked along with the id, because the hover may also be something other than a
  // hotspot.
  const isHovered = g.hover?.kind === 'hot' && g.hover.id === HUD.id;
  rectFill(frame, x, y, w, h, g.flags.vr ? C.night[1] : C.oak[1]);
  frameRect(frame, x, y, w, h, C.black);
  frameRect(frame, x + 1, y + 1, w - 2, h - 2, isHovered ? C.yellow[4] : g.flags.vr ? C.neonB[3] : C.oak[3]);
  blit(frame, g.art.icon('vrgoggles5'), x + 2, y + 1);
  if (g.flags.vr) font.draw(frame, '2.0', x + 8, y + 13, C.lamp, C.black);
}

const sneezes = [
  'Апчхи! Ошибка 500. Извидите.',
  'А… а… Ложная тревога. Апчхи!',
  'Де обращайте вдимадия.',
  'Апчхи! Кто-дибудь сказал «будьте здоровы»? Дет?',
];

/** Whoever is everywhere sneezes everywhere. */
function* sneezing(g: Game): Script {
  // The wait comes before the test, so each round pauses even when no sneeze is due. Waits go 16,
  // 21, 26 and round again. A round that is skipped still counts, so the next sneeze may pass over
  // a text.
  for (let n = 0; ; n++) {
    yield 16 + (n % 3) * 5;
    if (!g.flags.vr || !g.flags.infected || !isQuiet(g)) continue;
    g.fx.shake = 0.4;
    g.sfx('spray');
    // Nobody is named as the speaker: the line stands at a fixed place and takes its colour from
    // the key sneeze.
    g.say(null, sneezes[n % sneezes.length]!, { key: 'sneeze', x: 160, y: 46 });
  }
}

/** A room with the goggles within reach. */
export const withGoggles = (room: Room): Room => ({
  ...room,
  ambient: sneezing,
  hot: [...room.hot, HUD],
  // The room's own front goes first, then the status, then the button, which must lie on top of an
  // advertisement or the rags.
  drawFront(frame, g, camX, renderer) {
    room.drawFront?.(frame, g, camX, renderer);
    statusDraw(frame, g);
    hudDraw(frame, g);
  },
});

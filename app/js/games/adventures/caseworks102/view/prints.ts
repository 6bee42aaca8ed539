/*
 * Paints two close-ups over the whole frame: a newspaper front page and a photograph that slowly
 * appears. Both build their picture through once, under a name made of the choices that change it,
 * and later frames merely copy the kept result. For the newspaper, page lays out the sheet, lets
 * the chosen edition paint its photo in colour into a small buffer, and turns that grey before
 * pasting it in. The photograph's fading veil goes on the frame, not on the kept picture, which
 * would otherwise stay veiled.
 */
import type { Art } from '../../kit/art.ts';
import { ODDRICK_SKIN } from '../../kit/cast/station.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C, PAL0 } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, clamp, dith, hash, rectFill, vgrad } from '../../kit/paint/tools.ts';
import { shadowUnder } from '../../kit/places/scenery.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { once } from './once.ts';

/** The table on which one reads: dark boards, a ring where a cup stood. */
function table(buf: Buf): void {
  const pen = new Pen(buf);
  pen.rect(0, 0, 320, 200).each((x, y) => {
    // The inner sine bends the grain by up to two radians as x grows, so the veins wander instead
    // of running straight. Every fortieth row takes the first wood colour as a joint between
    // boards.
    const vein = Math.sin(y / 2.3 + Math.sin(x / 37) * 2);
    buf.set(x, y, C.wood[y % 40 === 0 ? 0 : vein > 0.8 ? 2 : 1]!);
  });
  pen
    .ell(296, 178, 17, 15)
    .minus(pen.ell(296, 178, 15, 13))
    .each((x, y) => buf.set(x, y, C.wood[0]));
}

/** As ink on cheap paper sees it. */
function inGrey(picture: Buf): void {
  // Pixels hold palette indices, and PAL0 keeps three numbers for each, hence the factor of three.
  // The picture is changed in place. A light of 0.5 gives level 2.5, so dith chooses between grey
  // 2 and grey 3 for each pixel; the clamp holds the index within 0 to 5.
  for (let at = 0; at < picture.px.length; at++) {
    const colour = picture.px[at]! * 3;
    const light = (PAL0[colour]! * 0.3 + PAL0[colour + 1]! * 0.59 + PAL0[colour + 2]! * 0.11) / 255;
    const level = light * 5;
    const [x, y] = [at % picture.w, Math.floor(at / picture.w)];
    picture.px[at] = C.grey[clamp(Math.floor(level) + (dith(x, y, level % 1) ? 1 : 0), 0, 5) as 0];
  }
}

interface Edition {
  headline: string;
  story: string;
  caption: string;
  foot: string;
  /**
   * Paints in colour into a buffer of 144 by 74 pixels; page does the greying afterwards, so an
   * edition need not care about ink.
   */
  photo(buf: Buf, art: Art, disguise: string): void;
}

const editions: Readonly<Record<string, Edition>> = {
  star: {
    headline: 'КТО ЭТА ДАМА?',
    story: 'Новая звезда комедии потрясла критиков. Критик у нас один. Он потрясён и просит её адрес.',
    caption: 'Рядом неизвестный',
    foot: 'ГОРОСКОП: удача ждёт вас в сыром месте',
    photo(buf, art, disguise) {
      vgrad(buf, new Pen(buf).rect(0, 0, buf.w, buf.h), C.cream, 0, buf.h, 0.9, 0.3);
      art.spr(buf, 'mulva', { dir: 'e', v: disguise }, 1.1, 58, 74);
      art.spr(buf, 'tamsel', { dir: 'w', talk: true }, 1.1, 124, 78);
      art.spr(buf, 'drovik', { dir: 'e' }, 1.2, -5, 80); // Half of him is news.
    },
  },
  free: {
    headline: 'ВСЕ ДОМА!',
    story: 'Публика ток-шоу разошлась. Двое вернулись за зонтом. Суп комиссара признан съедобным.',
    caption: 'Медведь молчит',
    foot: 'ОБЪЯВЛЕНИЕ: детский городок ждёт гостей',
    // Takes no notice of the disguise, although the page is still kept under a name that contains
    // it.
    photo(buf, art) {
      vgrad(buf, new Pen(buf).rect(0, 0, buf.w, buf.h), C.plum, 0, buf.h, 0.9, 0.2);
      art.spr(buf, 'tavra', { dir: 's', act: 'frazzled' }, 1.1, 44, 104);
      art.spr(buf, 'bear', { dir: 's', v: 'fried' }, 1.6, 104, 72);
    },
  },
};

function page(buf: Buf, art: Art, { headline, story, caption, foot, photo }: Edition, disguise: string): void {
  table(buf);
  const pen = new Pen(buf);
  shadowUnder(buf, 162, 172, 150, 5);
  pen.part(pen.poly([18, 4, 300, 2, 303, 171, 21, 173]), C.cream, { b: 4, sh: 1, hi: 0 });
  // The specks come from hash and the position, not from chance, so a page painted anew has them
  // in the same places.
  pen.rect(20, 5, 280, 165).each((x, y) => hash(x, y, 5) < 0.03 && buf.set(x, y, C.cream[3]));
  const ink = C.grey[0];
  font.drawCentered(buf, 'ВЕСТНИК КВАРТАЛА', 160, 8, ink, 0);
  rectFill(buf, 30, 19, 260, 1, ink);
  font.drawCentered(buf, '№ 102. Погода: за окном. 50 центов', 160, 22, C.grey[2], 0);
  rectFill(buf, 30, 32, 260, 2, ink);
  bigText(buf, headline, 160, 38, 2, ink, 0, 1);
  const print = new Buf(144, 74);
  photo(print, art, disguise);
  inGrey(print);
  // Two pixels larger than the print on each side, which leaves an ink border once the print is
  // laid over it.
  rectFill(buf, 30, 60, 148, 78, ink);
  blit(buf, print, 32, 62);
  font.draw(buf, caption, 32, 141, C.grey[2], 0);
  // Rows are ten pixels apart from y = 60 and the rule below is at 153, so a story has room for
  // nine rows, the last at y = 140. Nothing here cuts off a longer one.
  for (const [row, text] of font.wrap(story, 106).entries()) font.draw(buf, text, 186, 60 + row * 10, ink, 0);
  rectFill(buf, 30, 153, 260, 1, ink);
  font.drawCentered(buf, foot, 160, 157, C.grey[1], 0);
}

/** The front page, as near as vanity holds it. */
export const press: CloseupPainter = (frame, { art, flags }, { edition }) => {
  const name = String(edition) in editions ? String(edition) : 'star';
  // The disguise belongs in the name of the kept page because the star's photo shows it: a new
  // dress leads to a newly painted page instead of the old one.
  const disguise = typeof flags.starDress === 'string' ? flags.starDress : 'lampshade';
  blit(
    frame,
    once(`${name}${disguise}`, (buf) => page(buf, art, editions[name]!, disguise)),
    0,
    0,
  );
};

/** Three on a white card, which takes its time to become a memory. */
export const snapshot: CloseupPainter = (frame, { art, time }, { colour, t0 }) => {
  // Object.hasOwn admits just the colours that the table itself defines, so stray values share one
  // fallback picture and do not fill the store with copies.
  const skin = typeof colour === 'string' && Object.hasOwn(ODDRICK_SKIN, colour) ? colour : '';
  const picture = once(`snapshot${skin}`, (buf) => {
    table(buf);
    const pen = new Pen(buf);
    pen.part(pen.rect(66, 3, 188, 168), C.grey, { b: 5, sh: 1, hi: 0 });
    const print = new Buf(168, 128);
    const inside = new Pen(print);
    vgrad(print, inside.rect(0, 0, 168, 128), C.sky, 0, 128, 0.2, 0.9);
    inside.part(inside.ell(120, 36, 30, 30), C.yellow, { b: 3, sh: 0, ol: 0 });
    art.spr(print, 'oddrick', { dir: 's', v: skin }, 1.7, 124, 142);
    art.spr(print, 'drovik', { dir: 's' }, 1.7, 48, 146);
    art.spr(print, 'plimb', { dir: 's', act: 'grin', blink: true }, 1.6, 86, 138);
    blit(buf, print, 76, 13);
    font.drawCentered(buf, 'Я, он и кто?', 160, 152, C.navy[1], 0);
  });
  blit(frame, picture, 0, 0);
  // Falls from 1 at t0 to 0 when 1.6 units of time have passed: 0.4 after t0 it is 0.75, so much
  // of the print is still under grey.
  const share = 1 - (time - Number(t0)) / 1.6;
  if (share <= 0) return;
  // These bounds are the print's own place on the card, 168 by 128 pixels from (76, 13), and must
  // move with it.
  for (let y = 13; y < 141; y++) for (let x = 76; x < 244; x++) if (dith(x, y, share)) frame.set(x, y, C.grey[1]);
};

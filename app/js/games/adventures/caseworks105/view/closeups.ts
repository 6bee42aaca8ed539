/*
 * Paints the episode's full-screen scenes, from the title card to the view through the binoculars.
 * Each painter gets the frame, the game and the details of the closeup, and draws one moment from
 * them. Movement comes from the game's clock, and t0, where it is used, is the moment the scene
 * began, so nothing has to be remembered from frame to frame. Backgrounds that don't move are made
 * through still and copied in before the moving parts. The table at the end gives each painter the
 * name by which a scene asks for it.
 */
import { flat } from '../../kit/cast/figure.ts';
import { type Buf, still } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash, rectFill, scaleBuf, vgrad } from '../../kit/paint/tools.ts';
import { paintShop } from '../../kit/places/sets.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { PAINTS, PLATE } from '../paints.ts';
import { boss } from './boss.ts';
import { vottleBackHead } from './faces.ts';
import { gogglesArt } from './icons.ts';
import { heroes, netGrid, netSun, synth } from './net.ts';
import { carSprite, sword } from './props.ts';

/**
 * The big word is there at once, the second line comes after 1 second and the third after 1.8. The
 * first entry of lines is skipped, and missing ones become empty text.
 */
const titlecard5: CloseupPainter = (frame, game, { t0, lines }) => {
  const t = game.time - t0;
  const [, second = '', third = ''] = lines as readonly string[];
  synth(frame, game.time, 120);
  netSun(frame, 160, 120);
  heroes(frame, game.art, game.time, 212, 108, 198, 1.5);
  bigText(frame, 'CASEWORKS', 160, 8, 4, C.orange[3], C.yellow[4], 2);
  if (t > 1) bigText(frame, second, 160, 46, 2, C.sky[3], C.sky[4], 1);
  if (t > 1.8) bigText(frame, third, 160, 66, 3, C.pink[3], C.pink[4], 2);
};

/** A road without an end, and a sign that comes nearer. */
const netdrive5: CloseupPainter = (frame, game, { t0, dur = 3, text, cols }) => {
  const t = game.time - t0;
  synth(frame, game.time, 118, 5);
  // The sign grows from 0.4 to 1.8 of its size and then stays. With dur 3, at 1.5 seconds k is 0.5
  // and s is 1.1, so the board measures about 128 by 22.
  const k = Math.min(1, t / Number(dur));
  const s = 0.4 + 1.4 * k;
  const [w, h] = [116 * s, 20 * s];
  const pen = new Pen(frame);
  for (const side of [-1, 1]) rectFill(frame, Math.round(160 + side * (w / 2 - 4)), 84, 2, 34, C.lilac[2]);
  pen.part(pen.rect(160 - w / 2, 84 - h, w, h), C.night, { b: 1 });
  // The lettering has one fixed size and doesn't grow with the board, so it waits until the board
  // is more than 104 wide.
  if (s > 0.9)
    font.drawCentered(
      frame,
      String(text),
      160,
      Math.round(84 - h / 2 - 4),
      Math.floor(game.time * 4) % 2 ? C.neonB[4] : C.lamp,
    );
  blit(frame, carSprite(String(cols), PLATE), 90, 140 + Math.round(Math.sin(14 * t)));
  // The dashes wrap at 360 and are moved back by 20, so each slides in from beyond the left edge
  // and leaves beyond the right one.
  for (let dash = 0; dash < 5; dash++)
    rectFill(frame, Math.round((300 * t + 70 * dash) % 360) - 20, 186, 18, 1, C.neonB[4]);
};

/** How hot it is at a share of the height of a flame. */
const heat = [
  [0.3, C.red[1]],
  [0.55, C.red[2]],
  [0.74, C.orange[2]],
  [0.9, C.yellow[3]],
  [1, C.lamp],
] as const;

/**
 * Draws fire as columns 2 wide standing on foot. Two slow waves shape the outline, a jitter
 * renewed nine times a second makes it flicker, and share shrinks the whole: 0.5 gives flames half
 * as high.
 */
function flames(frame: Buf, time: number, foot: number, share: number): void {
  for (let x = 0; x < frame.w; x += 2) {
    const waves = Math.sin(x * 0.045 + time * 2.4) * 13 + Math.sin(x * 0.17 - time * 5) * 6;
    const high = (104 + waves + hash(x >> 1, Math.floor(time * 9), 2) * 12) * share;
    // y stays below high, so the ratio is always under 1, the last bound in heat, and find can't
    // come back empty. A new last bound below 1 would break that.
    for (let y = 0; y < high; y++) rectFill(frame, x, foot - y, 2, 1, heat.find(([level]) => y / high < level)![1]);
  }
}

/** It has no eyes, and leans over the car to read it with a finger. */
const firewall5: CloseupPainter = (frame, game, { cols, read, isLow }) => {
  const { time } = game;
  const pen = new Pen(frame);
  vgrad(frame, pen.rect(0, 0, 320, 150), [C.night[0], C.purple[0], C.maroon[1]], 0, 120, 0, 1);
  rectFill(frame, 0, 150, 320, 50, C.night[0]);
  netGrid(frame, 150, 200, 160, C.orange[1], 44, 0);
  flames(frame, time, 150, isLow ? 0.5 : 1);
  // The mouth moves only while a line spoken by 'firewall' is on show, so speech given under
  // another key leaves it still.
  const isTalking = game.speech.some(({ who }) => who === 'firewall') && Math.floor(time * 7) % 2 === 0;
  const sway = Math.sin(time * 2.4) * 3 + (isLow ? 22 : 0);
  // Brows it has. Below them there is only heat.
  for (const side of [-1, 1])
    pen.part(pen.cap(160 + side * 50, 76 + sway, 160 + side * 20, 84 + sway, 4.6, 3), C.red, { ...flat(0), ol: 0 });
  const open = isTalking ? 13 : 5;
  pen.part(pen.ell(160, 112 + sway, 34, open + 2), C.yellow, { ...flat(3), ol: 0 });
  pen.part(pen.ell(160, 112 + sway, 32, open), C.red, { ...flat(0), ol: 0 });
  if (isTalking) font.drawCentered(frame, 'АБВГД', 160, 104 + sway, C.lamp, 0);
  const car = String(cols);
  blit(frame, carSprite(car, PLATE), 90, 152);
  // The letters are read from right to left along the car, at x 202, 158 and 114. With read 2 the
  // finger points at the second, x 158, and cards stand over the first two. The finger is drawn
  // before the card of its own letter, so the card lies on top.
  for (const [at, letter] of [...car].entries()) {
    const x = 202 - at * 44;
    if (at + 1 === Number(read))
      for (const [r, b] of [
        [7, 2],
        [4, 3],
      ] as const)
        pen.part(pen.cap(x + 24, 134, x + 2, 158, r, r * 0.5), C.orange, { ...flat(b), ol: 0 });
    if (at >= Number(read)) continue;
    pen.part(pen.rect(x - 9, 136, 18, 15), C.cream, { b: 4 });
    font.drawCentered(frame, letter.toUpperCase(), x, 140, C.red[1], 0);
  }
};

/** Static, a message, and less and less of both. */
export const crash5: CloseupPainter = (frame, game, { t0, dur = 3 }) => {
  const t = game.time - t0;
  const dead = Math.min(1, t / Number(dur));
  // The noise changes with the seed, 14 times a second, or only 3 times when softFlash asks for
  // gentler flashing.
  const seed = Math.floor(t * (game.softFlash ? 3 : 14));
  // Blackens a growing share of the pixels, up to nine tenths, and leaves the others as they were,
  // so the scene already in the frame shows through.
  for (let y = 0; y < frame.h; y++)
    for (let x = 0; x < frame.w; x++) if (hash(x, y, seed) < 0.9 * dead) frame.set(x, y, C.black);
  // The coloured bars thin out from 30 at the start to 4 at the end.
  const count = Math.ceil(26 * (1 - dead) + 4);
  for (let i = 0; i < count; i++)
    rectFill(
      frame,
      Math.floor(hash(i, seed, 1) * 320),
      Math.floor(hash(i, seed, 2) * 200),
      8 + Math.floor(hash(i, seed, 3) * 60),
      2 + Math.floor(hash(i, seed, 4) * 10),
      C.cycle[i % 8]!,
    );
  // The message is left out for one seed in three, which makes it flicker, and goes for good at 85
  // percent of the time.
  if (dead >= 0.85 || seed % 3 === 0) return;
  rectFill(frame, 60, 86, 200, 24, C.blue[1]);
  font.drawCentered(frame, 'НЕПОПРАВИМАЯ ОШИБКА', 160, 90, C.grey[5]);
  font.drawCentered(frame, 'В МОДУЛЕ «ВСЁ»', 160, 100, C.grey[5]);
};

/**
 * The landscape shared by the battle and the doctor's vision. Nine peaks stand 42 apart but are 68
 * wide, so they overlap into one ridge, and the first and last run past the edges of the picture.
 */
const field = still((buf) => {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 104), [C.night[0], C.purple[0], C.purple[1], C.orchid[1], C.pink[2]], 0, 104, 0, 1);
  for (let peak = 0; peak < 9; peak++) {
    const [x, h] = [peak * 42 - 6, 20 + hash(peak, 1, 4) * 34];
    pen.part(pen.poly([x - 34, 104, x, 104 - h, x + 34, 104]), C.purple, { b: 0, ol: C.neonB[2] });
  }
  rectFill(buf, 0, 104, 320, 96, C.night[0]);
  netGrid(buf, 104, 200, 160, C.neonB[2], 44);
  rectFill(buf, 0, 104, 320, 1, C.neonB[4]);
});

/**
 * The keys are also the sprite names battle5 uses, so another foe needs an entry here as well as a
 * figure.
 */
const strengths = { slime: ['СЛИЗЕНЬ', 'СИЛА 2'], auntie: ['ТЁТУШКА', 'БРОНЯ +1'] } as const;

/** The car by itself, already in the colour that one only thinks of. */
const paint5: CloseupPainter = (frame, game) => {
  const { dialog, hover, time } = game;
  synth(frame, time, 74, 0.2);
  // A fresh list of letters, so trying on a colour under the pointer changes this picture and
  // leaves flags.car alone.
  const letters = [...String(game.flags.car)];
  const zone = dialog?.id === 'paint' ? Number(dialog.data.zone ?? 0) : 0;
  const thought = hover?.kind === 'opt' ? PAINTS[hover.i] : undefined;
  if (thought && dialog?.id === 'paint') letters[zone] = thought.id;
  blit(frame, scaleBuf(carSprite(letters.join(''), PLATE), 1.5), 55, 26);
  if (Math.floor(time * 3) % 3 === 0) return;
  // The arrow stands over the zone being painted. Zone 0 is the rightmost, in the same order in
  // which the fire wall reads the car.
  const x = [236, 162, 86][zone]!;
  new Pen(frame).part(new Pen(frame).poly([x - 6, 14, x + 6, 14, x, 22]), C.yellow, { b: 4 });
};

/** Two sides, and a menu below. Everybody is polite enough to wait for his turn. */
const battle5: CloseupPainter = (frame, game, { foe, foeAct, drovikAct, panT, hug, hitT }) => {
  const { art, time } = game;
  blit(frame, field(), 0, 0);
  const pen = new Pen(frame);
  const id = foe === 'auntie' ? 'auntie' : 'slime';
  const step = Math.floor(time * 6);
  for (const [x, broad] of [
    [84, 26],
    [214, 22],
    [262, 14],
  ] as const)
    pen.part(pen.ell(x, 138, broad, 5), C.neonB, { ...flat(0), ol: C.neonB[3] });
  // A frozen foe borrows the swing pose, but held at its first picture and without the lunge, so
  // it hangs in the middle of a blow beside its 1 % of connection.
  const isFrozen = foeAct === 'frozen';
  const act = isFrozen ? 'swing' : String(foeAct || (id === 'auntie' ? 'guard' : ''));
  const talks = game.speech.some(({ who }) => who === id) && Math.floor(time * 8) % 2 === 0;
  // A real swing carries the foe from x 84 to 168, close to Drovik at 214.
  const lunge = act === 'swing' && !isFrozen ? 84 : 0;
  art.spr(
    frame,
    id,
    { dir: 'e', act, anim: isFrozen ? 0 : act === 'swing' ? 2 : step % 6, talk: talks },
    id === 'auntie' ? 1.2 : 1.7,
    84 + lunge,
    138,
  );
  const bounce = Math.abs(Math.sin(time * 3)) * 2;
  // Half a sine wave over 0.625 seconds: Drovik runs from 214 to 122, is nearest after about 0.31
  // seconds and comes back. Without a hitT there is no blow.
  const blow = typeof hitT === 'number' ? Math.max(0, Math.sin(Math.min(1, (time - hitT) * 1.6) * Math.PI)) : 0;
  const pose = { dir: drovikAct === 'ko' ? 's' : 'w', act: blow > 0.1 ? 'reach' : String(drovikAct ?? '') } as const;
  art.spr(frame, 'drovik', { ...pose, anim: step % 12 }, 1.2, 214 - blow * 92, 138);
  const isScared = drovikAct === 'ko' && !hug;
  const plimbPose = { dir: 'w', act: isScared ? 'scared' : hug ? 'grin' : '', anim: step % 2 } as const;
  // For the hug Plimb leaves his corner at 262 and stands at 110, next to the foe.
  art.spr(frame, 'plimb', plimbPose, 1.2, hug ? 110 : 262, 138 - bounce);
  if (hug)
    for (let rise = 0; rise < 5; rise++) {
      // Five hearts share one loop, each a fifth further along, so they rise in a steady chain.
      const age = (time * 0.7 + rise / 5) % 1;
      const [x, y] = [84 + rise * 8 + Math.sin(time * 3 + rise) * 3, 96 - age * 52];
      for (const side of [-1, 1]) pen.part(pen.ell(x + side * 2, y, 2.4, 2.2), C.red, { ...flat(3), ol: 0 });
      pen.part(pen.poly([x - 4, y + 1, x + 4, y + 1, x, y + 6]), C.red, { ...flat(3), ol: 0 });
    }
  // The ring of ten rays waits 0.3 seconds after panT, spreads and turns, and is gone at 1.1.
  if (typeof panT === 'number' && time - panT > 0.3 && time - panT < 1.1)
    for (let ray = 0; ray < 10; ray++) {
      const angle = (ray * Math.PI) / 5 + time * 4;
      const far = (time - panT) * 34;
      pen.line(
        206 + Math.cos(angle) * far,
        66 + Math.sin(angle) * far,
        206 + Math.cos(angle) * (far + 8),
        66 + Math.sin(angle) * (far + 8),
        C.yellow[4],
      );
    }
  if (isFrozen) {
    pen.part(pen.rect(44, 33, 82, 14), C.blue, { b: 2 });
    font.drawCentered(frame, 'СВЯЗЬ…  1 %', 85, 36, C.white);
  }
  // Each side gives its share of strength. A beaten Drovik keeps 0.05, which is 6 of the 112
  // pixels, while a hurt foe drops to nothing. At half or less the bar turns red.
  for (const [x, [name, note], full] of [
    [4, strengths[id], foeAct === 'hurt' ? 0 : 1],
    [196, ['ДРОВИК', 'СИЛА 3'], drovikAct === 'ko' ? 0.05 : 1],
  ] as const) {
    pen.part(pen.rect(x, 4, 120, 22), C.navy, { b: 1 });
    font.draw(frame, name, x + 4, 6, C.white);
    font.draw(frame, note, x + 116 - font.measure(note), 6, C.lamp);
    rectFill(frame, x + 4, 18, 112, 4, C.black);
    rectFill(frame, x + 4, 18, Math.round(112 * full), 4, full > 0.5 ? C.slime[3] : C.red[3]);
  }
};

const shopBehind = still((buf) => paintShop(buf, { launcher: false, tapes: true }));

/** Meanwhile, where it is dusty: somebody has heard a coin. */
const wake5: CloseupPainter = (frame, game, { t0 }) => {
  const t = game.time - t0;
  blit(frame, shopBehind(), 0, 0);
  const isAwake = t > 1.6;
  game.art.spr(
    frame,
    'vottle',
    {
      dir: 's',
      v: isAwake ? '' : 'vr',
      act: isAwake && t < 3 ? 'scared' : '',
      talk: isAwake && Math.floor(t * 8) % 2 === 0,
    },
    1.9,
    206,
    206,
  );
  const pen = new Pen(frame);
  // The goggles slide off sideways at an even speed while their fall gathers pace. The two limits
  // stop them 70 to the right and 84 down, the sideways one first, after about 0.8 seconds.
  if (isAwake) gogglesArt(pen, 206 + Math.min(70, (t - 1.6) * 90), 92 + Math.min(84, (t - 1.6) ** 2 * 70), 2);
  // The door of the fridge has been open all the time.
  pen.part(pen.rect(20, 70, 66, 130), C.grey, { b: 4 });
  pen.part(pen.rect(26, 76, 54, 120), C.neonB, { b: 4, sh: 0 });
  for (const y of [108, 142, 174]) rectFill(frame, 27, y, 52, 2, C.neonB[2]);
  pen.part(pen.poly([32, 108, 52, 108, 52, 96]), C.cheese, { b: 3 });
  pen.part(pen.rect(60, 92, 10, 16), C.maroon, { b: 2 });
  for (const x of [33, 46, 59]) pen.part(pen.rect(x, 124, 8, 18), x === 46 ? C.green : C.sand, { b: 2 });
  pen.part(pen.ell(52, 168, 16, 6), C.orange, { b: 2 });
  pen.part(pen.poly([20, 70, 2, 82, 2, 200, 20, 200]), C.grey, { b: 3 });
  // Cold flakes drift to the right from the open fridge and start again after 130 pixels.
  for (let flake = 0; flake < 16; flake++)
    pen.dot(70 + ((t * 26 + flake * 23) % 130), 84 + ((flake * 31) % 100) + Math.sin(t * 2 + flake) * 4, 1, 1, C.white);
};

/** What the doctor sees: the last of sixty levels sits down. */
const boss5: CloseupPainter = (frame, game, { t0 }) => {
  const { time } = game;
  const t = time - t0;
  blit(frame, field(), 0, 0);
  const pen = new Pen(frame);
  // The boss gives up at 1.4 seconds, and this one test changes its height, its tears, its speech,
  // the doctor's arm and the angle of her sword together.
  const isSad = t > 1.4;
  const isTalking = isSad && Math.floor(time * 7) % 2 === 0;
  boss(new Pen(frame, 214, isSad ? 108 : 92 + Math.sin(time * 3) * 3), time, isSad, isTalking);
  game.art.spr(frame, 'quenna', { dir: 'e', act: isSad ? '' : 'point' }, 1.35, 74, 172);
  const [hx, hy] = isSad ? [84, 136] : [96, 122];
  sword(pen, hx, hy, hx + (isSad ? 10 : 40), hy + (isSad ? 36 : -22), C.neonB, C.gold);
  rectFill(frame, 118, 10, 192, 8, C.black);
  // The bar begins at 0.4 and loses 0.28 a second, so after 1 second 0.12 is left, 23 pixels. It
  // reaches its floor of 0.02 at about 1.36 seconds, just before the boss sits down.
  rectFill(frame, 120, 12, Math.round(188 * Math.max(0.02, 0.4 - t * 0.28)), 4, C.red[3]);
};

const nape = still((buf) => vottleBackHead(new Pen(buf, 160, 84, 6), 0, 0));

/** Two round pictures of one back of a head. */
const nape5: CloseupPainter = (frame, game) => {
  rectFill(frame, 0, 0, 320, 200, C.black);
  const pen = new Pen(frame);
  const sway = Math.sin(game.time * 1.3) * 3;
  // The two circles overlap between x 126 and 194, and joining them into one area avoids a seam in
  // the middle.
  const view = pen.ell(112, 88, 82, 82).or(pen.ell(208, 88, 82, 82));
  // The striped wall goes in first, because the head doesn't fill the view and its empty pixels
  // are skipped below.
  view.each((x, y) => frame.set(x, y, (x >> 3) % 2 ? C.mint[1] : C.mint[2]));
  const picture = nape();
  view.each((x, y) => {
    // Moves the point that is read and not the circles, so the head sways while the edge of the
    // binoculars stays still.
    const colour = picture.get(x - sway, y + sway / 2);
    if (colour) frame.set(x, y, colour);
  });
  for (const x of [70, 250]) pen.line(x, 88, x + (x < 160 ? 12 : -12), 88, C.black);
};

/**
 * The keys are what a scene puts in closeup.kind, as shots.mjs does with 'battle5' and
 * 'firewall5'. A painter missing from this table can't be reached by name.
 */
export const closeups: Readonly<Record<string, CloseupPainter>> = {
  titlecard5,
  netdrive5,
  firewall5,
  crash5,
  paint5,
  battle5,
  wake5,
  boss5,
  nape5,
};

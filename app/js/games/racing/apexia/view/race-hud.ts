/*
 * Paints the driver's messages on a 2D canvas: standings, skill chain, stunt trial, engine trouble
 * and the key prompt. `drawRace` calls one painter after another, and each leaves early when it
 * has nothing to tell. Everything is read from the game at each call and nothing is remembered.
 * Sizes are multiplied by s, so the whole display scales together.
 */
import { clamp } from '../core/math.ts';
import type { Game } from '../drive/game.ts';
import type { Damage } from '../drive/wreck.ts';
import { isTooFast } from '../festival/gps.ts';
import type { Race } from '../festival/race.ts';
import { chainMult, chainTime, SKILL_NAMES } from '../festival/skills.ts';
import { STUNT_NAMES } from '../festival/stunts.ts';
import { activeStunt } from '../festival/trials.ts';
import type { Hud } from './hud.ts';

type Pen = CanvasRenderingContext2D;
export interface RaceHud {
  game: Game;
  /** What a key would do here. */
  prompt: { key: string; text: string; sub: string } | null;
  /** What mends the engine by the road. */
  fixKey: string;
}
/**
 * Minutes, then seconds padded to four characters: 65.24 gives 1:05.2.
 */
export const clockText = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${(seconds % 60).toFixed(1).padStart(4, '0')}`;

/** All that a race, a chain or a trial has to say. */
export function drawRace(hud: Hud, c: Pen, w: number, h: number, s: number, { game, prompt, fixKey }: RaceHud): void {
  if (game.race) race(hud, c, w, s, game.race, game.veh.speed);
  chain(hud, c, w, h, s, game);
  trial(hud, c, w, s, game);
  health(hud, c, w, h, s, game, fixKey);
  const y = h * 0.82;
  // A prompt takes the place of the hint about speed, as both use the same spot.
  if (!prompt) {
    if (isTooFast(game)) hud.lines(c, w / 2, y, s, { text: 'Притормозите', sub: 'Гонка ждёт в кольце, а не за ним' });
    return;
  }
  hud.lines(c, w / 2, y, s, prompt);
  key(c, prompt.key, w / 2, y + 46 * s, s);
}

function key(c: Pen, text: string, x: number, y: number, s: number): void {
  // The font has to be set before measuring, because the width of the key follows from it.
  c.font = `700 ${13 * s}px Arial`;
  const wide = c.measureText(text).width + 18 * s;
  c.fillStyle = 'rgba(244,242,234,0.95)';
  c.beginPath();
  c.roundRect(x - wide / 2, y - 11 * s, wide, 22 * s, 5 * s);
  c.fill();
  c.fillStyle = '#16181a';
  c.textAlign = 'center';
  c.textBaseline = 'middle';
  c.fillText(text, x, y + s);
}

function race(hud: Hud, c: Pen, w: number, s: number, on: Race, speed: number): void {
  const rows = on.order();
  // Counts from 0, so 0 is the lead. The gaps below read rows[own], so the player must be among
  // the rows.
  const own = rows.findIndex(({ player }) => player);
  const [x, y] = [26 * s, (hud.isTouch ? 190 : 46) * s];
  // Grows with the table up to five rows: 169 high for three, 203 for five or more.
  hud.strip(c, x - 12 * s, y - 30 * s, 242 * s, (118 + 17 * Math.min(5, rows.length)) * s);
  hud.shadowText(c, `${own + 1}`, x, y + 10 * s, `italic 900 ${52 * s}px`, own ? '#ffffff' : '#ffd23a', 'left');
  // From tenth place on the number has two digits, and the text moves further right.
  hud.shadowText(c, `из ${rows.length}`, x + (own > 8 ? 66 : 38) * s, y + 22 * s, `700 ${16 * s}px`, '#d8dcde', 'left');
  const laps = on.ev.laps > 1 ? `Круг ${on.curLap} из ${on.ev.laps}` : on.ev.name;
  hud.shadowText(c, laps, x, y + 50 * s, `700 ${14 * s}px`, '#ffffff', 'left');
  hud.shadowText(
    c,
    clockText(on.finished ? on.finishTime : on.clock),
    x,
    y + 70 * s,
    `700 ${18 * s}px`,
    '#ffffff',
    'left',
  );
  if (on.slide > 0.05)
    hud.shadowText(c, `−${on.slide.toFixed(1)}`, x + 74 * s, y + 70 * s, `700 ${16 * s}px`, '#c08af8', 'left');
  // The floor of 12 keeps gaps readable when the car stands: 60 behind then reads as 5 seconds
  // instead of growing without end.
  const pace = Math.max(12, speed);
  // Whoever is just before and just behind, and how far.
  const from = clamp(own - 2, 0, Math.max(0, rows.length - 5));
  // Five rows with the player in the middle, shifted at the ends of the field. Of ten, the seventh
  // sees places 5 to 9 and the last sees 6 to 10. `at` restarts from 0, so `from` is added back
  // for the place.
  for (const [at, row] of rows.slice(from, from + 5).entries()) {
    const place = from + at;
    // Real times once both have finished, until then distance divided by pace. Plus means behind
    // the player: someone 48 ahead at a pace of 24 shows −2.0.
    const gap = row.done && on.finished ? row.time - on.finishTime : (rows[own]!.prog - row.prog) / pace;
    const line = y + (96 + at * 17) * s;
    const colour = row.player ? '#ffd23a' : '#e6eaec';
    hud.shadowText(
      c,
      `${place + 1}  ${row.player ? 'Вы' : row.name}`,
      x,
      line,
      `${row.player ? 700 : 500} ${12.5 * s}px`,
      colour,
      'left',
      170 * s,
    );
    if (!row.player && on.time > 3)
      hud.shadowText(
        c,
        `${gap > 0 ? '+' : '−'}${Math.abs(gap).toFixed(1)}`,
        x + 218 * s,
        line,
        `500 ${12 * s}px`,
        colour,
        'right',
      );
  }
  // How far it still is.
  const share = clamp((on.pProg - on.startS) / on.length, 0, 1);
  const [bx, by, bw] = [w * 0.3, 22 * s, w * 0.4];
  c.fillStyle = 'rgba(8,12,16,0.55)';
  c.fillRect(bx, by, bw, 6 * s);
  c.fillStyle = '#ffb020';
  c.fillRect(bx, by, bw * share, 6 * s);
  for (const row of rows) {
    // Clamped, so a car still behind the start line waits at the left end of the bar.
    const at = clamp((row.prog - on.startS) / on.length, 0, 1);
    c.fillStyle = row.player ? '#ffd23a' : row.special ? '#2ac0a8' : '#e6eaec';
    c.beginPath();
    // An end angle of 7 is more than 2π and so closes the circle.
    c.arc(bx + bw * at, by + 3 * s, (row.player ? 6 : 3.6) * s, 0, 7);
    c.fill();
  }
}

function chain(hud: Hud, c: Pen, w: number, h: number, s: number, game: Game): void {
  const own = game.chain;
  if (!own) return;
  const left = 1 - own.t / chainTime(game);
  const y = h * 0.2; // Below the mirror.
  // Stays opaque until a fifth of the time is left, then fades out.
  c.globalAlpha = clamp(left * 5, 0, 1);
  hud.shadowText(c, `${Math.round(own.pts)}`, w / 2 - 6 * s, y, `italic 900 ${30 * s}px`, '#ffffff', 'right');
  hud.shadowText(c, `×${chainMult(game)}`, w / 2 + 6 * s, y + 2 * s, `italic 900 ${22 * s}px`, '#ff9a1e', 'left');
  hud.shadowText(
    c,
    `${SKILL_NAMES[own.last]} ${own.lastPts}${own.isOld ? ', тут уже видели' : ''}`,
    w / 2,
    y + 25 * s,
    `600 ${13 * s}px`,
    '#ffe2a0',
    'center',
  );
  c.fillStyle = 'rgba(8,12,16,0.5)';
  c.fillRect(w / 2 - 60 * s, y + 39 * s, 120 * s, 3 * s);
  c.fillStyle = '#ff9a1e';
  c.fillRect(w / 2 - 60 * s, y + 39 * s, 120 * s * clamp(left, 0, 1), 3 * s);
  // Without this reset everything painted afterwards would be faded as well.
  c.globalAlpha = 1;
}

function trial(hud: Hud, c: Pen, w: number, s: number, game: Game): void {
  const on = activeStunt(game);
  if (!on) return;
  const { name, unit, col } = STUNT_NAMES[on.d.kind];
  const x = hud.rightOf(w, s);
  hud.shadowText(c, on.d.name, x, 102 * s, `700 ${15 * s}px`, col, 'right');
  hud.shadowText(c, `${on.value} ${unit}`, x, 126 * s, `italic 900 ${26 * s}px`, '#ffffff', 'right');
  // Relies on limits in rising order. With 100, 200 and 300, a value of 210 shows two stars, a dot
  // and 300 as the next goal.
  const next = on.d.stars.find((limit) => limit > on.value);
  const stars = on.d.stars.map((limit) => (on.value >= limit ? '★' : '·')).join('');
  hud.shadowText(c, `${stars}${next ? ` ${next}` : ''} ${name}`, x, 149 * s, `600 ${13 * s}px`, '#ffe2a0', 'right');
}

/** Only when there is something to worry about. */
function health(hud: Hud, c: Pen, w: number, h: number, s: number, game: Game, fixKey: string): void {
  const dmg = game.veh.dmg as Damage | null;
  if (!dmg?.mechOn || (dmg.hp > 0.62 && !dmg.burnt)) return;
  const x = w - 106 * s;
  const y = h - 206 * s;
  // The worst state wins: burnt before burning, burning before a weak engine.
  const text = dmg.burnt ? 'Сгорело' : dmg.burning ? 'Горит' : dmg.hp < 0.3 ? 'Мотор кашляет' : 'Мотор устал';
  hud.shadowText(c, text, x, y, `700 ${14 * s}px`, dmg.burning || dmg.burnt ? '#ff5a2a' : '#ffc840', 'center');
  // Advice on mending starts below 0.4, so an engine at 0.5 gets the warning alone, and a burnt
  // one gets no advice.
  if (dmg.burnt || dmg.hp >= 0.4) return;
  hud.shadowText(c, `Встаньте и держите ${fixKey}`, x, y + 16 * s, `500 ${11 * s}px`, '#e6eaec', 'center');
  if (dmg.fixing <= 0) return;
  c.fillStyle = '#ffc840';
  // The bar is full when `fixing` reaches 3; at 1.5 it is 40 of 80 wide.
  c.fillRect(x - 40 * s, y + 28 * s, 80 * s * clamp(dmg.fixing / 3, 0, 1), 4 * s);
}

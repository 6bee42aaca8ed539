/*
 * Turns game events into sounds, words on the screen, camera cuts and gestures of the driver. An
 * event goes to tell, which looks up its t in a table of handlers and passes on the UI, the event
 * and the game; a kind without a handler is passed over in silence. The handlers keep no state of
 * their own and mostly act at once, but the results of a race wait on a timer and must check that
 * they are still wanted.
 */
import { BY_ID } from '../cars/catalogue.ts';
import { clamp, fmtCR, hexRgb } from '../core/math.ts';
import { PART } from '../drive/damage.ts';
import type { Game, GameEvent } from '../drive/game.ts';
import type { Damage } from '../drive/wreck.ts';
import { TYPES } from '../festival/events.ts';
import { BANDS } from '../festival/growth.ts';
import { STUNT_NAMES } from '../festival/stunts.ts';
import { ITEM } from '../festival/wear.ts';
import { cue } from '../people/driver.ts';
import { straight } from '../view/cameras.ts';
import type { Thrown } from '../view/car-drawing.ts';
import { clockText } from '../view/race-hud.ts';
import { results } from './screens/festival.ts';
import type { UI } from './ui.ts';

/**
 * The id has to be in the catalogue: the exclamation mark only quiets the type checker, and a
 * missing entry would throw here.
 */
const named = (id: string) => `${BY_ID[id]!.make} ${BY_ID[id]!.model}`;
/**
 * Extract narrows the union by its t, so a handler can take apart just the fields of its own kind.
 */
type Tell<Kind extends GameEvent['t']> = (ui: UI, event: Extract<GameEvent, { t: Kind }>, game: Game) => void;

/** What is said, heard and seen when something has happened. Nobody says more than is needed. */
const tells: { readonly [Kind in GameEvent['t']]?: Tell<Kind> } = {
  start({ hud, follower, look }, { ev }) {
    follower.cut();
    // The values are written into the look object the UI already holds, so whoever shares that
    // object sees the change.
    Object.assign(look, straight());
    hud.sweep = 1.4;
    const { name, col } = TYPES[ev.type];
    hud.banner(ev.name, ev.laps > 1 ? `${name} · ${ev.laps} круга` : name, col, 3.5);
  },
  count({ hud, audio }, { n }) {
    // Zero is the signal to go: 3 shows the digit with a beep, 0 shows the starting word with the
    // other sound.
    hud.bigText(n ? String(n) : 'СТАРТ!', n ? '#ffffff' : '#ffcf20', n ? 0.85 : 0.9);
    audio.play(n ? 'beep' : 'go');
  },
  gate({ audio }) {
    audio.play('gate');
  },
  lap({ hud, audio }, { n, time }) {
    audio.play('gate');
    hud.toast(`Круг ${n}`, { sub: clockText(time), col: '#ffd23a' });
  },
  outcome(ui, { outcome }, game) {
    const { place, ev } = outcome;
    ui.audio.play(place === 1 ? 'win' : 'done');
    ui.hud.bigText(place === 1 ? 'Победа' : `${place}`, place === 1 ? '#ffd23a' : '#ffffff', 2.2);
    if (place === 1 && ui.driver) cue(ui.driver, 'win');
    // One sees the line behind oneself before one reads of it.
    const tellAll = () => {
      // By the time this runs the race may have been left or another game begun, so both are
      // checked afresh on each try. While a menu is open it asks again after 500, and it gives up
      // as soon as the check fails.
      if (!game.race?.finished || ui.game !== game) return;
      // Whoever has opened another page meanwhile reads that one first.
      if (ui.menus.top) ui.stage.life.after(500, tellAll);
      else results(ui.menus, outcome, ev);
    };
    ui.stage.life.after(2600, tellAll);
  },
  unsaved({ bookmark }) {
    bookmark.keep();
  },
  honk({ audio }, { x, z }, { veh }) {
    // Loudness falls with distance over the ground: full up to 12, 0.7 at 30 and nothing from 72
    // on.
    audio.play('theirHorn', clamp(1.2 - Math.hypot(x - veh.x, z - veh.z) / 60, 0, 1));
  },
  tram({ audio }, { x, z }, { veh }) {
    audio.play('tramBell', clamp(1.2 - Math.hypot(x - veh.x, z - veh.z) / 60, 0, 1));
  },
  dent(ui, { rec, x, y, z, speed, nx, nz }) {
    const { d } = rec as { d: number };
    // Smoke needs a dent deeper than 0.1, but the driver is cued for a lighter one too.
    if (d > 0.1) ui.fx.smokePuff(x, y, z, d);
    if (ui.driver) cue(ui.driver, 'hit', { power: speed, dx: -nx, dz: -nz });
  },
  part(ui, event, game) {
    const { part, state, wx, wz, torn } = event;
    const { veh, entry } = game;
    const dmg = veh.dmg as Damage;
    const { fx, audio } = ui;
    // Glass and lamps end here with a burst and are not thrown as a whole piece. Their height
    // event.y is counted from the car, while wx and wz are used as they come.
    if (part.startsWith('glass') || part.startsWith('lamp')) {
      audio.play('glass', state === 2 ? 1 : 0.5);
      fx.glassBurst(wx, veh.y + event.y, wz, veh.vx, veh.vz, state === 2 ? 26 : 8);
      return;
    }
    audio.play('crunch', torn ? 0.8 : 0.4);
    if (!torn) return;
    const made = ui.painter.cars.partBatch(entry.id, veh.spec.wing, dmg, PART[part]);
    // Without a batch there is nothing to throw, and the crunch is all one gets.
    if (!made) return;
    const [fx2, fz] = veh.forward;
    // The middle is given in the car's own axes and turned by the forward vector. With forward at
    // (0, -1) nothing turns, and the part starts at veh.x + mx and veh.z + mz.
    const [mx, my, mz] = made.middle;
    const look: Thrown = { batch: made.batch, paint: hexRgb(entry.c1) };
    ui.senses.debris?.spawnPart({
      look,
      x: veh.x - mx * fz - mz * fx2,
      y: veh.y + my,
      z: veh.z + mx * fx2 - mz * fz,
      yaw: veh.yaw,
      h: made.half,
      vx: veh.vx,
      vz: veh.vz,
      speed: veh.speed,
    });
  },
  engine({ hud, audio }, { what }) {
    if (what === 'misfire') audio.play('cough');
    else if (what === 'fire') hud.toast('Тепло', { sub: 'Мотор горит', col: '#ff7a2a', dur: 4 });
    else if (what === 'boom') {
      audio.play('thunder', 0.8);
      hud.toast('Приехали', { sub: 'Отмотайте назад или вернитесь на дорогу', col: '#ff5a2a', dur: 5 });
    } else {
      // Whatever is not misfire, fire or boom lands here and is told as the engine starting.
      audio.play('key');
      hud.toast('Заводится', { sub: 'Уже неплохо', col: '#c8e8a0' });
    }
  },
  recovered({ hud, follower }, { fee }) {
    follower.cut();
    hud.toast('Эвакуатор был рядом', { sub: fee ? `CR −${fmtCR(fee)}` : 'Механик не спал', col: '#ffc840', dur: 4 });
  },
  repaired({ hud, audio }, { outpost }) {
    audio.play('key');
    hud.toast('Как новая', { sub: outpost, col: '#c8e8a0' });
  },
  bank({ hud, audio }, { total, cr, sp }) {
    // Small sums pass in silence: 149 says nothing, 150 is shown. A lost chain has its own limit
    // of 200.
    if (total < 150) return;
    audio.play('bank');
    hud.toast(`+${fmtCR(total)}`, { sub: sp ? `Новая привычка: +${sp}` : `CR ${cr}`, col: '#ffb020' });
  },
  lost({ hud, audio }, { pts }) {
    if (pts < 200) return;
    audio.play('back');
    hud.toast('Связка порвалась', { sub: `Было ${fmtCR(pts)}`, col: '#c8a0a0', dur: 1.8 });
  },
  stunt({ hud, audio }, { stunt, value, stars, improved, best, cr }) {
    const { unit, col } = STUNT_NAMES[stunt.kind];
    audio.play(stars === 3 ? 'win' : stars ? 'bank' : 'blip');
    // Stars must lie between 0 and 3. Two give two stars and a dot; four would make the second
    // repeat count negative, which throws.
    hud.toast(`${value} ${unit}  ${'★'.repeat(stars)}${'·'.repeat(3 - stars)}`, {
      sub: `${stunt.name}${improved ? '' : `, бывало ${best}`}${cr ? ` · CR ${fmtCR(cr)}` : ''}`,
      col,
      dur: 3.4,
    });
  },
  lentStunt({ hud, audio }, { stunt, value, stars }) {
    const { unit, col } = STUNT_NAMES[stunt.kind];
    audio.play('blip');
    hud.toast(`${value} ${unit}  ${'★'.repeat(stars)}${'·'.repeat(3 - stars)}`, {
      sub: `${stunt.name}, но машина прокатная: не в счёт`,
      col,
      dur: 3.4,
    });
  },
  board({ hud, audio }, { kind, count, total, xp }) {
    audio.play('bank');
    hud.toast(kind === 'ft' ? 'Щит с билетами' : 'Щит с опытом', {
      sub: `${count} из ${total} · опыт ${xp}`,
      col: kind === 'ft' ? '#2ac0a8' : '#ffd23a',
    });
  },
  levelup({ hud, audio }, { level, cr, car }) {
    audio.play('win');
    hud.banner(`Уровень ${level}`, car ? `В гараже: ${named(car)}` : `CR ${fmtCR(cr)}`, '#ffd23a', 3);
  },
  item({ hud }, { id, why }) {
    hud.toast(ITEM[id]!.name, {
      sub: why === 'level' ? 'В гардеробе, за уровень' : 'В гардеробе, заслужили',
      col: '#e8c0ff',
      dur: 3.4,
    });
  },
  outpost({ hud, audio }, { name }) {
    audio.play('win');
    hud.banner(name, 'Площадка открыта: отсюда и сюда ходит автобус', '#ffffff', 3.6);
  },
  barn(ui, { car }) {
    ui.audio.play('win');
    ui.menus.popup('В сарае', `${named(car)}. ${BY_ID[car]!.about} Ключ в замке, бензина на донышке. Машина ваша.`, {
      picture: ui.menus.thumb(car, BY_ID[car]!.col, BY_ID[car]!.col2 ?? BY_ID[car]!.col, BY_ID[car]!.livery),
      col: '#e0a060',
      label: 'Забрать',
    });
  },
  street({ hud }, { n }) {
    // Multiples of 25 are told and the streets between them are not.
    if (n % 25 === 0) hud.toast(`${n} улиц`, { sub: 'Рига больше, чем кажется', col: '#cfe0ea' });
  },
  fasttravel({ hud, follower }, { cost }) {
    follower.cut();
    if (cost) hud.toast(`CR −${fmtCR(cost)}`, { sub: 'Билет', col: '#cfe0ea' });
  },
  teleport({ hud, follower }, { name }) {
    follower.cut();
    hud.toast(name);
  },
  arrived({ hud, audio }) {
    audio.play('gate');
    hud.toast('Приехали');
  },
  gift({ hud }, { id }) {
    hud.toast(named(id), { sub: 'Стоит в гараже', col: '#ffd23a', dur: 4 });
  },
  skill({ driver }, { kind }) {
    if (kind === 'near' && driver) cue(driver, 'near', { side: 1 });
  },
  shift({ driver }) {
    if (driver) cue(driver, 'shift');
  },
  land({ driver }, { speed }) {
    if (driver) cue(driver, 'land', { power: speed });
  },
};

export function tell(ui: UI, event: GameEvent, game: Game): void {
  // The type checker cannot tie a looked-up handler to its own event, hence the casts. They hold
  // because the table is typed by kind, with t as its key.
  (tells[event.t] as Tell<never> | undefined)?.(ui, event as never, game);
}
export const bandName = (band: number): string => BANDS[band]!.name;

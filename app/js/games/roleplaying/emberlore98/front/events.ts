/*
 * Empties the queue of reports that the game fills and turns them into toasts, notes, sounds,
 * panels and particles. The type of a report picks its handler from one table, and the handler
 * calls the part of the ui concerned. The rules therefore need not know the screen: they push a
 * report, and hearEvents has to be called for it to show. Reports of type fx go on to showEffect,
 * which draws bursts around a creature or over an area.
 */
import type { Game } from '../rules/game.ts';
import type { Creature } from '../rules/types.ts';
import { AB } from '../tables/abilities.ts';
import type { UI } from '../ui.ts';
import { elementColours } from '../view/renderer.ts';
import { showDeath, showEnding } from './ends.ts';

/** What the game reports is shown, said and heard. */
export function hearEvents(ui: UI): void {
  // The game is held here, because a handler may put another one, or none, into ui.g.
  const { g } = ui;
  if (!g) return;
  // splice(0) takes the whole queue at once, so what a handler reports in turn lands in the
  // emptied queue and is dealt with in the next round. Between rounds the loop stops if ui.g is no
  // longer this game. A type without a handler is dropped silently.
  while (g.events.length > 0 && ui.g === g)
    for (const event of g.events.splice(0)) hear[event.type]?.(ui, g, event as unknown as Heard);
}

/** Everybody has a voice of his own; the dog barks. */
function speakAloud(ui: UI, text: string, c: Creature | null | undefined): void {
  // The dog cuts off whoever is speaking before it barks. Without a creature the text goes to the
  // narrator.
  if (c?.look.kind === 'dog') {
    ui.audio.hush();
    ui.audio.play('bark');
  } else ui.audio.say(text, c ? { key: c.key, sex: c.sex, race: c.race } : { key: 'narr', narr: true });
}

/** What reports may hold; each has some of it. */
interface Heard {
  /**
   * Picks the handler. The other fields are promised by a cast only: a report that lacks one gives
   * undefined at run time, whatever the type says, so a handler may read just what its own kind of
   * report carries.
   */
  type: string;
  text: string;
  kind: string;
  id: string;
  uid: number;
  col: string;
  t: number;
  on: boolean;
  open: boolean;
  who: string;
  name: string;
  isWaiting: boolean;
  n: number;
  lvl: number;
  out: number;
  ok: boolean;
  done: boolean;
  failed: boolean;
  isNew: boolean;
  fx: string;
  x: number;
  z: number;
  r: number;
  el: string;
  ab: string;
}
type Hear = (ui: UI, g: Game, event: Heard) => void;
/**
 * Keyed by the type of the report. A new kind of report needs an entry here to have any effect on
 * the screen.
 */
const hear: Readonly<Record<string, Hear>> = {
  toast: (ui, _, { text, kind }) => ui.toast(text, kind),
  log: (ui, _, { text, kind }) => ui.hud.note(text, kind),
  sound: (ui, _, { id }) => ui.audio.play(id),
  float: (ui, _, { uid, text, col }) => ui.over.rise(uid, text, col),
  // The words rise over the speaker in any case, but they are voiced only outside combat.
  saying: (ui, g, { uid, text, t }) => {
    ui.over.say(uid, text, t);
    const c = g.creature(uid);
    if (c && !g.combat) speakAloud(ui, text, c);
  },
  // The report can be older than the state, so g.dialog has the last word. If one dialogue closed
  // and another opened before the queue was read, the closing report finds g.dialog set and hides
  // nothing.
  dialog: (ui, g, { open }) => {
    if (open && g.dialog) ui.talk.show();
    else if (!g.dialog) ui.talk.hide();
  },
  dialogline: (ui) => ui.talk.render(),
  speak: (ui, g, { who, text }) => {
    const { creature } = g.speakerOf(who);
    speakAloud(ui, text, creature);
    ui.talk.begins(creature);
  },
  slides: (ui) => ui.slides.render(),
  loot: (ui) => ui.chest.render(),
  shop: (ui) => ui.book.open('shop'),
  worldmap: (ui) => ui.land.show(),
  fade: (ui, _, { out, t }) => ui.fade(out, t),
  achieve: (ui, _, { id }) => ui.achieve(id),
  combat: (ui, g, { on }) => {
    // After the fight the music goes back to what g.music names at that moment.
    ui.audio.music(on ? 'fight' : g.music);
    ui.hud.show('is-fight', on);
    if (on && ui.settings.hints && !g.flags.has_paused)
      ui.toast('Пробел останавливает время. Приказы можно раздать спокойно.', 'hint');
  },
  // Failure is asked first, then completion, then novelty; a report with none of them is a plain
  // update.
  quest: (ui, _, { name, done, failed, isNew }) => {
    const word = failed
      ? 'Задание провалено'
      : done
        ? 'Задание выполнено'
        : isNew
          ? 'Новое задание'
          : 'Журнал обновлён';
    ui.toast(`${word}: ${name}`, done ? 'gold' : 'plain');
    ui.hud.note(`${word}: ${name}`, done ? 'good' : 'plain');
  },
  item: (ui, _, { name, n }) => ui.hud.note(`Получено: ${name}${n > 1 ? ` × ${n}` : ''}`, 'good'),
  // A payment comes as a negative number and is shown without its sign: -5 reads as 5 coins given.
  gold: (ui, _, { n }) => ui.hud.note(n > 0 ? `Получено монет: ${n}` : `Отдано монет: ${-n}`),
  xp: (ui, _, { n }) => ui.hud.note(`Опыт: ${n}`),
  // Only the player's own hero gets the advice about gifts; companions are announced by name and
  // level.
  levelup: (ui, g, { name, lvl, uid }) => {
    const gifts = g.pc.autoLevel ? 'Подарки разобраны сами.' : 'Откройте «Героя», там подарки.';
    ui.toast(uid === g.pc.uid ? `Новый уровень: ${lvl}! ${gifts}` : `${name}: уровень ${lvl}`, 'gold');
    ui.audio.play('level');
    const c = g.creature(uid);
    if (c)
      ui.R?.air.particles.burst(c.x, c.y + 0.3, c.z, 26, {
        speed: 1.1,
        up: 1.6,
        life: 1.3,
        size: 0.14,
        col: [1, 0.85, 0.4],
      });
  },
  party: (ui) => ui.hud.renew(),
  // Four sit at the table; who comes fifth keeps the fire until somebody changes places.
  join: (ui, _, { name, isWaiting }) =>
    ui.toast(
      isWaiting ? `${name}: у вашего костра. Поменяться местами можно в «Отряде» (O)` : `В отряде: ${name}`,
      'gold',
    ),
  // Only a gain is told; a loss of approval shows nothing.
  approval: (ui, _, { name, n }) => {
    if (n > 0) ui.toast(`${name}: одобрение +${n}`, 'plain');
  },
  check: (ui, _, { ok }) =>
    ui.toast(ok ? 'Получилось' : 'Не получилось. Сделайте вид, что так и задумано.', ok ? 'gold' : 'warn'),
  dead: (ui) => showDeath(ui),
  ending: (ui, _, { id }) => showEnding(ui, id),
  fx: (ui, g, event) => showEffect(ui, g, event),
};

/**
 * Does nothing without a renderer or a loaded place. Effects bound to a creature are skipped when
 * it cannot be found, and an unknown name draws nothing.
 */
function showEffect(ui: UI, g: Game, { fx, uid, x, z, r, el, ab }: Heard): void {
  const { R } = ui;
  if (!R || !g.L) return;
  const { particles } = R.air;
  // An area report may come without a uid, so that is checked before the creature is looked up.
  const c = uid === undefined ? undefined : g.creature(uid);
  if (fx === 'heal' && c)
    particles.burst(c.x, c.y + 0.5, c.z, 14, { speed: 0.7, up: 1.6, life: 1, size: 0.12, col: [0.5, 1, 0.5] });
  else if (fx === 'hit' && c)
    particles.burst(c.x, c.y + 1.1, c.z, 7, {
      speed: 1.8,
      life: 0.35,
      size: 0.09,
      col: elementColours[el] ?? [1, 0.9, 0.7],
      grav: 4,
    });
  else if (fx === 'death' && c)
    particles.burst(c.x, c.y + 0.6, c.z, 12, {
      speed: 0.8,
      up: 0.9,
      life: 1.2,
      size: 0.4,
      grow: 0.3,
      col: [0.4, 0.36, 0.34],
      tex: 'smoke',
      add: false,
    });
  else if (fx === 'puff' && c)
    particles.burst(c.x, c.y + 0.6, c.z, 18, {
      speed: 1,
      up: 0.7,
      life: 0.9,
      size: 0.45,
      grow: 0.4,
      col: [0.8, 0.8, 0.9],
      tex: 'smoke',
      add: false,
    });
  else if (fx === 'sustain' && c)
    particles.burst(c.x, c.y + 0.2, c.z, 20, { speed: 0.9, up: 1.4, life: 0.9, size: 0.1, col: [0.6, 0.8, 1] });
  else if (fx === 'ability' && c)
    particles.burst(c.x, c.y + 1.5, c.z, 10, {
      speed: 0.6,
      life: 0.6,
      size: 0.12,
      col: elementColours[AB[ab]?.fx.el ?? 'phys']!,
    });
  else if (fx === 'area') {
    // An area has no creature to take a height from, so the ground at its middle is asked.
    const y = g.L.nav.heightAt(x, z);
    // The speed grows with the radius, so that wide effects spread further: a radius of 4 gives 6
    // here and 2.8 for the slower smoke below.
    particles.burst(x, y + 0.3, z, 46, {
      speed: r * 1.5,
      up: 0.7,
      life: 0.75,
      size: 0.3,
      grow: 0.3,
      col: elementColours[el] ?? [1, 0.9, 0.7],
    });
    particles.burst(x, y + 0.5, z, 12, {
      speed: r * 0.7,
      up: 0.8,
      life: 1.4,
      size: 0.7,
      grow: 0.5,
      col: [0.3, 0.28, 0.27],
      tex: 'smoke',
      add: false,
    });
  }
}

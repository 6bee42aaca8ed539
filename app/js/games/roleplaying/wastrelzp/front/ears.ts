/*
 * Turns game events into sounds, effects and camera jolts. An event's t picks an entry from one
 * table, and an event without an entry passes in silence. The entries keep nothing between calls:
 * they read the event and act through the audio, effects, held, eyes and stage of the ui. An entry
 * that needs an actor does nothing when the event brings none. The check for quiet stands apart
 * and reads the actors of the current cell.
 */
import { hostileToPlayer } from '../rules/factions.ts';
import type { GameEvent, Triple3 } from '../rules/records.ts';
import type { UI } from '../ui.ts';
import { onPlayerDeath } from './menus.ts';

/**
 * The id is asked first, so the three weapons listed keep their own sound whatever their type.
 * 'pp' sounds like a pistol even if its type says otherwise, and with nothing given the answer is
 * 'rifle'.
 */
const kindOf = (id = '', wtype = ''): string =>
  ({ dugovik: 'arc', gvozdomet: 'nail', raspylitel: 'spray' })[id] ??
  (wtype === 'pistol' || id === 'pp' ? 'pistol' : 'rifle');

type Hear = (ui: UI, event: GameEvent) => void;
/** What is seen and heard of each event. */
const heard: Readonly<Record<string, Hear>> = {
  shot({ audio, effects, held, eyes }, { a, wd, muzzle, dir }) {
    if (!a || !wd) return;
    audio.shot(a.x, a.y + 1.4, a.z, kindOf(wd.id, wd.wtype));
    const at = muzzle as Triple3;
    // Four flames at 0, 1.6, 3.2 and 4.8 along dir, all of them 0.8 below the muzzle.
    if (wd.id === 'raspylitel')
      for (let n = 0; n < 4; n++)
        effects.flame(
          at[0] + (dir as Triple3)[0] * n * 1.6,
          at[1] - 0.8 + (dir as Triple3)[1] * n * 1.6,
          at[2] + (dir as Triple3)[2] * n * 1.6,
        );
    else if (a.isPlayer && !eyes.view.third) effects.light(...at, 7, [1.6, 1.1, 0.5], 0.06);
    else effects.muzzle(at, dir as Triple3, wd.wtype === 'rifle', wd.id === 'gvozdomet');
    if (a.isPlayer) held.shot(wd.wtype === 'rifle' && !wd.auto);
  },
  tracer({ effects }, { muzzle, x = 0, y = 0, z = 0, wd }) {
    const from = muzzle as Triple3;
    // The length decides whether a streak is drawn: at 6 or less there is none. An arc is tested
    // first, so it shows at any distance.
    const d = Math.hypot(x - from[0], y - from[1], z - from[2]);
    if (wd?.arc) effects.arc(from, [x, y, z]);
    else if (d > 6 && wd?.id !== 'raspylitel')
      effects.add({
        x: from[0],
        y: from[1],
        z: from[2],
        dir: [x - from[0], y - from[1], z - from[2]],
        kind: 2,
        add: true,
        life: 0.05,
        size: 0.018,
        col: [1, 0.8, 0.4],
        a: 0.5,
      });
  },
  impact({ effects, audio }, { x = 0, y = 0, z = 0, normal, surf }) {
    effects.impact([x, y, z], normal as Triple3, surf as string);
    audio.thump(x, y, z, { freq: 1800, gain: 0.25, time: 0.07 });
  },
  arc({ effects, audio }, { a, b }) {
    if (!a || !b) return;
    effects.arc([a.x, a.y + 1.1, a.z], [b.x, b.y + 1.1, b.z]);
    audio.shot(b.x, b.y, b.z, 'arc');
  },
  hurt(ui, { a, x, y, z, dir }) {
    if (!a) return;
    // In first person the player sees no blood of his own, but the thump below is still heard.
    if (!a.isPlayer || ui.eyes.view.third) {
      if (a.robot) ui.effects.impact([x ?? a.x, y ?? a.y + 1.2, z ?? a.z], [0, 1, 0]);
      else ui.effects.blood([x ?? a.x, y ?? a.y + a.height * 0.65, z ?? a.z], dir as readonly number[]);
    }
    if (a.isPlayer) ui.eyes.jolt(0.6);
    ui.audio.thump(a.x, a.y + 1, a.z, { freq: a.robot ? 1500 : 420, gain: 0.7, time: 0.12 });
  },
  swing: ({ audio }, { a }) => a && audio.thump(a.x, a.y + 1.3, a.z, { freq: 900, gain: 0.3, time: 0.16 }),
  throw: ({ audio }, { a }) => a && audio.thump(a.x, a.y + 1.3, a.z, { freq: 600, gain: 0.24 }),
  blast(ui, { x = 0, y = 0, z = 0, r = 5, fire }) {
    ui.effects.blast([x, y + 0.3, z], r as number, !!fire);
    ui.audio.blast(x, y, z);
    // Only the distance on the ground counts: 2 at the blast, 1 at 12 away, 0 from 24 on. Without
    // the floor of 0 a far blast would take away shake that is already there.
    ui.eyes.jolt(Math.max(0, 2 - Math.hypot(x - ui.eyes.cam.x, z - ui.eyes.cam.z) / 12));
  },
  reload: ({ audio }, { a }) => a && audio.thump(a.x, a.y + 1, a.z, { freq: 2200, gain: 0.22, time: 0.06 }),
  dry: ({ audio }) => audio.uiSound('click'),
  rads({ audio, stage }, { a, n = 0 }) {
    if (!a?.isPlayer) return;
    // No dose gives 2 clicks, a dose of 3 gives 8, and from 6 on it stays at 14.
    const clicks = Math.min(14, 2 + Math.round(n * 2));
    for (let click = 0; click < clicks; click++)
      stage.life.after(Math.random() * 950, () => audio.noise(0.012, { freq: 3200, gain: 0.12 }));
  },
  bite: ({ audio }, { a }) => a && audio.thump(a.x, a.y + 0.6, a.z, { freq: 500, gain: 0.5 }),
  charge: ({ audio }, { a }) => a?.cdef && audio.cry(a.x, a.y + 0.6, a.z, a.cdef.model),
  growl: ({ audio }, { a }) => a && audio.cry(a.x, a.y + 0.6, a.z, 'dog'),
  whistle: ({ audio }, { a }) => a && audio.cry(a.x, a.y + 0.5, a.z, 'gopher'),
  robotWarn: ({ audio }, { a }) => a && audio.cry(a.x, a.y + 1.6, a.z, 'robot'),
  combatStart: ({ audio }, { a }) => a?.cdef && audio.cry(a.x, a.y + 0.6, a.z, a.cdef.model),
  death: ({ audio }, { a }) => a && audio.thump(a.x, a.y + 0.3, a.z, { freq: 160, gain: 0.9, time: 0.3 }),
  take: ({ audio }) => audio.uiSound('click'),
  trade: ({ audio }) => audio.uiSound('coin'),
  levelup: ({ audio }) => audio.uiSound('level'),
  discover: ({ audio }) => audio.uiSound('level'),
  cell: ({ audio }) => audio.noise(0.22, { freq: 500, sweep: 160, gain: 0.4 }),
  playerDeath: (ui) => onPlayerDeath(ui),
};
/**
 * The inner void drops what the short entries return, which may be an actor that is missing or the
 * result of a sound call.
 */
export const hear = (ui: UI, event: GameEvent): void => void heard[event.t]?.(ui, event);

/** For pictures: whether anybody near is angry. */
export const isQuiet = ({ game }: UI): boolean =>
  !game!.cell.actors.some((one) => !one.dead && one.combat && hostileToPlayer(game!, one));

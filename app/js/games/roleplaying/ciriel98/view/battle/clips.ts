/*
 * Translates each battle event into a clip: a length, some timed deeds and sometimes a closing
 * step. The makers run when the view takes an event from its queue, so what they change directly
 * shows at the start of the clip, while deeds wait for their moment and the closing step tidies
 * up. They touch only the displayed state, sounds and texts of the view, never the rules. Clips
 * that carry speech for the player to read are marked as waiting and end only after a key press.
 */
import type { BattleEvent, HitRecord } from '../../rules/unit.ts';
import { CAST } from '../../tables/cast.ts';
import { SKILLS } from '../../tables/skills.ts';
import type { BattleView, Vis } from './battle-view.ts';

/** One event as it is shown. */
export interface Clip {
  t: number;
  d: number;
  /**
   * Here "at" is a share of d between 0 and 1, so changing a clip's length shifts its deeds along
   * with it.
   */
  hits: { at: number; fn: () => void; done: boolean }[];
  /**
   * Holds the clip open past its length until the player confirms.
   */
  wait?: boolean;
  /**
   * Runs after the deeds, once the clip is no longer current.
   */
  done?: () => void;
}
type Deed = readonly [at: number, fn: () => void];
const clip = (d: number, deeds: readonly Deed[] = [], done?: () => void): Clip => ({
  t: 0,
  d,
  hits: deeds.map(([at, fn]) => ({ at, fn, done: false })),
  ...(done && { done }),
});

/**
 * A status without an entry is shown by its raw id.
 */
const statusNames: Readonly<Record<string, string>> = {
  poison: 'яд',
  stun: 'оглушён',
  fear: 'робеет',
  blind: 'не видит',
  calm: 'тихо',
  slow: 'медленнее',
  suppressed: 'Сила заглушена',
  saberOff: 'клинок погас',
  hacked: 'перепаян',
  breach: 'брешь',
  aim: 'целится',
};

function blow(view: BattleView, target: Vis, { who, hit }: { who: string; hit: HitRecord }): Clip {
  const attacker = view.vis.get(who);
  const land = () => {
    if (hit.missed) view.pop(target, 'мимо', '#b0b0b8');
    else view.hit(target, hit.dmg, hit);
  };
  // Harm without a visible attacker, such as from an id that has no figure, lands at once.
  // Otherwise it comes at 0.05 of 0.28 s, about 0.014 s in.
  if (!attacker) return clip(0.3, [[0, land]]);
  return clip(0.28, [[0.05, land]]);
}

/**
 * Ties each event type to a maker that receives exactly that event, so a new type in the rules
 * does not compile until it has one here.
 */
type Makers = {
  [Type in BattleEvent['type']]: (view: BattleView, event: Extract<BattleEvent, { type: Type }>) => Clip;
};
const makers: Makers = {
  act: (view, { who, skill, name, target }) => {
    const actor = view.vis.get(who);
    const rule = SKILLS[skill];
    view.banner = name.charAt(0).toUpperCase() + name.slice(1);
    if (!actor) return clip(0.2);
    // A blade or blunt skill without power is not a strike, so it gets neither the lunge nor the
    // swing.
    const isNear = rule && ['blade', 'blunt'].includes(rule.type) && rule.power > 0;
    const goal = view.vis.get(target ?? '');
    const isForce = rule?.type === 'force' || rule?.type === 'mind' || rule?.menu === 'force';
    actor.anim = {
      frame: isNear || rule?.type === 'shot' ? 'attack' : isForce || skill === 'item' ? 'cast' : 'guard',
      t: 0,
      d: 0.75,
    };
    // Stops 30 pixels short on the attacker's own side: heroes stand to the right of their goal,
    // enemies to the left. The lunge lasts longer than this clip of 0.46 s, so a hit that follows
    // directly lands about when the attacker turns back.
    if (isNear && goal) actor.lunge = { x: goal.hx + (actor.side === 'party' ? 30 : -30), y: goal.hy, t: 0, d: 0.75 };
    const sound = isNear
      ? 'swing'
      : rule?.type === 'shot'
        ? 'shot'
        : isForce
          ? 'force'
          : skill === 'talk'
            ? 'click'
            : 'guard';
    return clip(0.46, [[0.3, () => view.sound.sfx(sound)]]);
  },
  hit: (view, event) => {
    const target = view.vis.get(event.target);
    // An unknown target gives a clip of no length, which play finishes within the same call.
    return target ? blow(view, target, event) : clip(0);
  },
  heal: (view, { target, hp, fp }) => {
    const vis = view.vis.get(target);
    return clip(0.34, [
      [
        0.1,
        () => {
          if (!vis) return;
          vis.hp = Math.min(vis.maxhp, vis.hp + hp);
          // Brings a fallen figure back into view, but only if the healing left it with health.
          if (vis.hp > 0) Object.assign(vis, { down: false, alpha: 1 });
          view.pop(vis, `+${hp}`, '#8ae08a');
          view.spark(vis, 'heal');
          if (fp) view.pop(vis, `+${fp} Силы`, '#8ac8f0', 14);
          view.sound.sfx('heal');
        },
      ],
    ]);
  },
  down: (view, { target }) => {
    const vis = view.vis.get(target);
    return clip(0.45, [
      [
        0,
        () => {
          if (!vis) return;
          vis.down = true;
          // Enemies fade away, whereas fallen heroes stay visible.
          vis.fade = vis.side === 'enemy' ? 0.8 : 0;
          view.sound.sfx('down');
        },
      ],
    ]);
  },
  move: (view, { target, row, slot }) => {
    const vis = view.vis.get(target);
    return clip(0.36, [
      [
        0,
        () => {
          if (!vis) return;
          // Row and slot must change before place is called, because the new home is derived from
          // them.
          Object.assign(vis, { row, slot });
          view.place(vis, false);
          view.sound.sfx('slide');
        },
      ],
    ]);
  },
  fall: (view, { target, text }) => {
    const vis = view.vis.get(target);
    return clip(
      1.5,
      [
        [
          0,
          () => {
            view.hazardHint = true;
            if (vis) vis.fall = { t: 0 };
            view.sound.sfx('fall');
            view.speech = { who: '-', text };
          },
        ],
      ],
      () => {
        // The hint and the text last exactly as long as the clip, so both are cleared here.
        view.hazardHint = false;
        view.speech = null;
      },
    );
  },
  wall: (view, { target }) => {
    const vis = view.vis.get(target);
    // The jolt of 8 pixels dies away in moveVis. Object.assign returns the figure, which is what
    // lets the chain go on to the sound.
    return clip(0.24, [[0, () => vis && Object.assign(vis, { off: -8 }) && view.sound.sfx('thud')]]);
  },
  status: (view, { target, status }) => {
    const vis = view.vis.get(target);
    return clip(0.28, [[0, () => vis && view.pop(vis, statusNames[status] ?? status, '#d8b0f0')]]);
  },
  cure: (view, { target }) => {
    const vis = view.vis.get(target);
    return clip(0.2, [[0, () => vis && view.pop(vis, 'чисто', '#c8f0e0')]]);
  },
  note: (view, { text }) => {
    view.banner = text;
    return clip(0.7);
  },
  pulse: (view, { name, text }) =>
    clip(
      1.5,
      [
        [
          0,
          () => {
            view.banner = name;
            view.speech = { who: '-', text };
            // Remembered for the rest of the battle; the closing step clears only the speech.
            if (name === 'Подпорка') view.braceShown = true;
            view.shake = 0.4;
            view.sound.sfx('place');
          },
        ],
      ],
      () => {
        view.speech = null;
      },
    ),
  line: (view, { who, text }) => {
    view.speech = { who, text };
    // The flag is added after the spread because the helper has no argument for it.
    return { ...clip(1, [], () => (view.speech = null)), wait: true };
  },
  instinct: (view, { who }) => {
    const vis = view.vis.get(who);
    view.banner = 'Наитие';
    if (vis) vis.anim = { frame: 'attack', t: 0, d: 0.6 };
    view.flash = 0.25;
    return clip(0.5, [[0.2, () => view.sound.sfx('force')]]);
  },
  leave: (view, { target, text }) => {
    const vis = view.vis.get(target);
    view.speech = { who: '-', text };
    return {
      ...clip(0.8, [[0.2, () => vis && Object.assign(vis, { fade: 0.8 })]], () => {
        view.speech = null;
      }),
      wait: true,
    };
  },
  chip: (view, { who, hp }) => {
    const vis = view.vis.get(who);
    view.speech = { who: '-', text: 'В кармане щепка от старой калитки. Её надо вернуть.' };
    // The event gives the health to show, not an amount to add, and the figure stands again at
    // once.
    if (vis) Object.assign(vis, { hp, down: false, alpha: 1 });
    view.sound.sfx('heal');
    return { ...clip(0.8, [], () => (view.speech = null)), wait: true };
  },
  // Only a short pause. The question itself opens in settle, once the queue is empty.
  ask: () => clip(0.1),
  victory: (view) => clip(0.8, [[0.2, () => view.sound.sfx('win')]]),
  defeat: (view) => clip(1, [[0.1, () => view.sound.sfx('lose')]]),
};

/**
 * The compiler cannot see that the maker and the event share one type, hence the cast; looking the
 * maker up by the event's own type keeps them matched.
 */
export const clipOf = (view: BattleView, event: BattleEvent): Clip =>
  (makers[event.type] as (view: BattleView, event: BattleEvent) => Clip)(view, event);
/**
 * Undefined when the cast has no such id, so callers have to allow for speech without a name.
 */
export const speakerName = (who: string): string | undefined => CAST[who]?.name;

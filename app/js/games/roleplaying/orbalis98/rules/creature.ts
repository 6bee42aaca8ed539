import { MODELS, TEMPLATES } from '../data/models.ts';
import { CLASSES } from '../data/tables.ts';
import { recalc } from './character.ts';
import type { Creature, Faction, Look } from './types.ts';

let next = 1;
/** The next creature that is made gets 1 again. */
export const resetUids = (from = 1): void => {
  next = from;
};
export const uidsUpTo = (): number => next;

interface Options {
  faction?: Faction;
  name?: string;
  level?: number;
  model?: Look;
}

export function makeCreature(tpl: string, { faction, name, level, model }: Options = {}): Creature {
  const template = TEMPLATES[tpl];
  if (!template) throw new Error(`template ${tpl}`);
  const { attrs } = CLASSES[template.cls]!;
  const c: Creature = {
    uid: next++,
    tpl,
    name: name ?? template.n,
    level: level ?? template.level,
    cls: template.cls,
    faction: faction ?? template.faction ?? 'neutral',
    group: null,
    x: 0,
    z: 0,
    ang: 0,
    faceAng: null,
    radius: template.radius ?? 0.3,
    home: null,
    hp: Number.NaN,
    maxHp: 0,
    hpBonus: template.hpBonus ?? 0,
    fp: Number.NaN,
    maxFp: 0,
    dead: false,
    deadT: 0,
    immortal: false,
    attrs: { ...attrs, ...template.attrs },
    skills: { ...template.skills },
    feats: [...(template.feats ?? [])],
    powers: [...(template.powers ?? [])],
    equip: { ...template.equip },
    mech: template.mech ?? false,
    natDef: template.natDef ?? 0,
    levelNotified: level ?? template.level,
    autoLevel: false,
    effects: [],
    path: null,
    stuckT: 0,
    queue: [],
    target: null,
    attacking: false,
    interact: null,
    roundT: 0,
    roundDef: 0,
    ...(template.heavy && { heavy: { how: template.heavy, t: 0, isDrawn: false } }),
    thinkT: 0,
    aggro: false,
    sight: template.sight ?? 0,
    wander: 0,
    wanderT: 0,
    walkSlow: false,
    runTo: null,
    onArrive: null,
    static: false,
    caged: false,
    model: { ...(model ?? MODELS[template.model]!) },
    anim: { a: 'idle', t: 0 },
    moving: false,
    walkPh: 0,
    dlg: null,
    bark: null,
    loot: template.loot ?? [],
    credits: template.credits ?? null,
  };
  recalc(c);
  return c;
}

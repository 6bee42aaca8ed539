// Anybody in anybody's film: with his own model where there is one, else with the body of the cast, and the same feelings.
//   const guests = new Guests(fx);
//   guests.draw({ cls: 'zippet', team: 'tarq', pose, face: { jaw: 0.6, browUp: 1 } });
import type { Renderer } from '#lib/gpu/renderer.ts';
import { recoloured } from './body.ts';
import { GlimmetCast } from './cast.ts';
import type {
  Actor,
  Bones,
  CastBrows,
  CastEyes,
  CastFace,
  CastMouth,
  CastParts,
  ClassId,
  Drawer,
  HeroFace,
  HeroModule,
  HeroOptions,
  HeroParts,
  PlacedHands,
  PoseRecord,
  Team,
} from './types.ts';

type Models = Record<string, unknown>;
const models = import.meta.glob<Models>(['./heroes/*.ts', '!**/*.test.ts'], { eager: true });

const isHero = (value: unknown): value is HeroModule =>
  typeof value === 'object' && value !== null && 'handBasis' in value;

/** The model of a class, if somebody has made one. */
export function heroModelOf(cls: ClassId): HeroModule | undefined {
  return Object.values(models[`./heroes/${cls}.ts`] ?? {}).find(isHero);
}
/** What a hero wears on the blue side: `tarqColours` of his file. */
const blueOf = (cls: ClassId) => (models[`./heroes/${cls}.ts`]?.tarqColours ?? {}) as Readonly<Record<string, number>>;

/** A face of muscles as the cast can show it. */
export function castFaceOf(face: HeroFace): CastFace {
  const { jaw = 0, wide = 0, round = 0, frown = 0, sneer = 0, lower = 0, blink = 0, lidU = 0.55 } = face;
  const smile = Math.max(face.smile ?? 0, face.smileL ?? 0, face.smileR ?? 0);
  const isOneSided = Math.abs((face.smileL ?? 0) - (face.smileR ?? 0)) > 0.35;
  const mouth: CastMouth =
    jaw > 0.7 && smile < 0.3
      ? 'scream'
      : round > 0.45
        ? 'o'
        : smile > 0.3
          ? isOneSided
            ? 'smirk'
            : jaw > 0.15 || wide > 0.4
              ? 'grin'
              : 'smile'
          : sneer > 0.4 || wide > 0.5 || lower > 0.5
            ? 'teeth'
            : frown > 0.3
              ? 'frown'
              : jaw > 0.12
                ? 'open'
                : 'shut';
  const { browDown = 0, browUp = 0, browInUp = 0 } = face;
  const brows: CastBrows = browInUp > 0.4 ? 'sad' : browDown > 0.4 ? 'angry' : browUp > 0.4 ? 'up' : 'flat';
  const eyes: CastEyes | undefined =
    blink > 0.5 || lidU < 0.15 ? 'shut' : lidU < 0.4 ? 'half' : lidU > 0.8 ? 'wide' : undefined;
  return { mouth, open: Math.min(1, jaw), brows, ...(eyes && { eyes }) };
}

export interface Guest {
  cls: ClassId;
  team?: Team;
  pose: PoseRecord;
  /** Bones that are known already. */
  m?: Bones;
  hands?: PlacedHands;
  face?: HeroFace;
  opts?: HeroOptions;
  /** What the cast needs to know when it stands in: gun, hat, things in hands. */
  as?: Partial<Actor>;
}

export class Guests {
  private readonly r: Renderer;
  private readonly target: Drawer;
  readonly cast: CastParts;
  private readonly built = new Map<string, HeroParts>();

  constructor(fx: Drawer & { r: Renderer }, cast?: CastParts) {
    this.r = fx.r;
    this.target = fx;
    this.cast = cast ?? GlimmetCast.build(fx.r);
  }

  /** Builds somebody before he is needed. */
  partsOf(cls: ClassId, team: Team = 'red'): HeroParts | undefined {
    const hero = heroModelOf(cls);
    if (!hero) return undefined;
    const key = `${cls} ${team}`;
    let parts = this.built.get(key);
    if (!parts) {
      parts = recoloured(hero, this.r, team === 'tarq' ? blueOf(cls) : {});
      this.built.set(key, parts);
    }
    return parts;
  }

  solve = (cls: ClassId, pose: PoseRecord): Bones => heroModelOf(cls)?.solve(pose) ?? GlimmetCast.solve(cls, pose);

  draw(
    { cls, team = 'red', pose, m = this.solve(cls, pose), hands = {}, face = {}, opts = {}, as }: Guest,
    target = this.target,
  ): void {
    const parts = this.partsOf(cls, team);
    if (parts) heroModelOf(cls)!.draw(target, parts, { m, hands, face, opts });
    else GlimmetCast.draw(target, this.cast, { cls, team, face: castFaceOf(face), ...as }, m, opts);
  }
}

/*
 * Draws an actor from solved bones: body, head, gun, hands and what lies in them. `build` makes
 * empty shelves, `solve` turns a pose into bones, and `draw` gives both to a `Dresser`, which
 * picks the pieces and hands them to the target with the matrix of their bone. Meshes and cloth
 * textures are made when first asked for and stay on the shelves of `parts`, found again by a text
 * key. `warmFaces` fills the shelf of faces ahead of time.
 */
import { solve } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh } from '#lib/gpu/renderer.ts';
import { clothPainter, clothSize } from './cast-cloth.ts';
import { buildFace, buildSkull, faceKey } from './cast-face.ts';
import { buildGear } from './cast-gear.ts';
import { GUNS as namedGuns } from './cast-guns.ts';
import { buildHair, hasHair } from './cast-hair.ts';
import { buildCastHand, gripTurn, palmOf } from './cast-hands.ts';
import { EYEWEAR, HATS, OWN } from './cast-hats.ts';
import { buildPelvis, buildTail, hasTails } from './cast-hips.ts';
import { handleOf, otherNames, TWO, twoHanded } from './cast-hold.ts';
import { buildArm, buildFoot, buildLeg, buildNeck, chestHood } from './cast-limbs.ts';
import { buildHoodHead, buildMask } from './cast-mask.ts';
import { ARMS, D, HEAD, type Palette, paletteOf, standY } from './cast-measures.ts';
import { LABELS, PROPS } from './cast-props.ts';
import { mouthSteps } from './cast-skin.ts';
import { buildTorso } from './cast-trunk.ts';
import { thighOf } from './thighs.ts';
import type { Actor, CastFace, CastHand, CastId, CastParts, MercenaryCast, Side, SomeBones, Team } from './types.ts';

/**
 * Other names lead to the same build functions. `gunMesh` keeps by the name that was asked for, so
 * another name gets a mesh of its own.
 */
const GUNS: MercenaryCast['GUNS'] = {
  ...namedGuns,
  ...Object.fromEntries(Object.entries(otherNames).map(([other, name]) => [other, namedGuns[name]!])),
};

/** A mesh that is built when it is first asked for. */
function kept(parts: CastParts, shelf: Map<string, Mesh>, key: string, build: (b: Builder) => void): Mesh {
  // The key alone decides: once it is on the shelf, `build` is not looked at again, whatever it
  // would have made.
  let mesh = shelf.get(key);
  if (!mesh) {
    mesh = parts.r.build(build);
    shelf.set(key, mesh);
  }
  return mesh;
}

const build: MercenaryCast['build'] = (r) => ({
  r,
  parts: new Map(),
  faces: new Map(),
  guns: new Map(),
  props: new Map(),
  hats: new Map(),
  torsoTex: new Map(),
});

/**
 * `pts` holds the places of joints, not a matrix, so nothing can be hung on it.
 */
type Bone = Exclude<keyof SomeBones, 'pts'>;
/**
 * The name is what the mesh is kept under, so two bones with the same name show one mesh.
 */
type Piece = readonly [bone: Bone, name: string, build: (b: Builder, cls: CastId, p: Palette) => void];
const sides = ['L', 'R'] as const;

/** What is the same whatever somebody does. Left and right legs share their meshes. */
const pieces: readonly Piece[] = [
  ['pelvis', 'pelvis', buildPelvis],
  ['chest', 'gear', buildGear],
  ['neck', 'neck', buildNeck],
  ...sides.flatMap((side): Piece[] => [
    [`upper${side}`, `upper${side}`, (b, cls, p) => buildArm(b, cls, 'upper', side, p)],
    [`fore${side}`, `fore${side}`, (b, cls, p) => buildArm(b, cls, 'fore', side, p)],
    [`thigh${side}`, 'thigh', (b, cls, p) => buildLeg(b, cls, 'thigh', p)],
    [`shin${side}`, 'shin', (b, cls, p) => buildLeg(b, cls, 'shin', p)],
    [`foot${side}`, 'foot', buildFoot],
  ]),
];

/** Draws with the same options everything of an actor. */
class Dresser {
  private readonly parts: CastParts;
  private readonly cls: CastId;
  private readonly team: Team;
  private readonly palette: Palette;
  private readonly show: (mesh: Mesh, matrix: ArrayLike<number>, options?: DrawOptions) => void;

  constructor(
    parts: CastParts,
    { cls, team = 'red' }: Actor,
    show: (mesh: Mesh, matrix: ArrayLike<number>, options?: DrawOptions) => void,
  ) {
    this.parts = parts;
    this.cls = cls;
    this.team = team;
    this.palette = paletteOf(cls, team);
    this.show = show;
  }

  private part(name: string, fill: (b: Builder) => void): Mesh {
    // Body and team are in the key already. Whatever else changes the shape has to be in `name`,
    // as side and grip are for hands.
    return kept(this.parts, this.parts.parts, `${this.cls} ${this.team} ${name}`, fill);
  }

  body(bones: SomeBones, { hat }: Actor): void {
    const { cls, palette } = this;
    // The torso is not among `pieces` because it alone is drawn with the cloth texture. A bone
    // that is missing leaves out its pieces, which is how a head can be drawn by itself.
    if (bones.chest)
      this.show(
        this.part('torso', (b) => buildTorso(b, cls)),
        bones.chest,
        { texture: this.cloth() },
      );
    for (const [bone, name, fill] of pieces) {
      const matrix = bones[bone];
      if (matrix)
        this.show(
          this.part(name, (b) => fill(b, cls, palette)),
          matrix,
        );
    }
    // This hat lies on the chest, so it is drawn here and not in `head`.
    if (hat === 'hoodDown' && bones.chest)
      this.show(
        this.part('hood', (b) => chestHood(b, palette)),
        bones.chest,
      );
    if (!hasTails(cls)) return;
    for (const side of sides) {
      const matrix = thighOf(bones, side);
      if (matrix)
        this.show(
          this.part(`tail${side}`, (b) => buildTail(b, cls, side, palette)),
          matrix,
        );
    }
  }

  private cloth() {
    const { cls, team } = this;
    const { torsoTex, r } = this.parts;
    const key = `${cls} ${team}`;
    let texture = torsoTex.get(key);
    if (!texture) {
      texture = r.texture(clothSize.width, clothPainter(cls, team), { height: clothSize.height });
      torsoTex.set(key, texture);
    }
    return texture;
  }

  head(matrix: ArrayLike<number>, { hat, eyewear, face = {} }: Actor): void {
    const { cls, team, palette, parts } = this;
    const own = OWN[cls];
    // What the actor asks for comes first, then what the body wears of its own. `none` is a value
    // like others, so an actor can use it to replace an own hat.
    const hatKey = hat ?? own.hat ?? 'none';
    const wear = HATS[hatKey];
    // A hat that covers the eyes drops the eyewear, even if the actor asked for it.
    const eyes = wear?.coversEyes ? undefined : (eyewear ?? own.eyewear);
    // A hat that hides the head replaces skull, face, hair and eyewear; only the hat below is
    // drawn then.
    if (wear?.hides !== 'head') {
      this.show(
        this.part('head', (b) => (cls === 'torchel' ? buildHoodHead(b, palette) : buildSkull(b, cls, palette))),
        matrix,
      );
      this.show(this.face(face), matrix);
      const isFlat = wear?.hides === 'hair';
      if (hasHair(cls))
        this.show(
          this.part(isFlat ? 'hair below' : 'hair', (b) => buildHair(b, cls, palette, isFlat)),
          matrix,
        );
      const worn = eyes === undefined ? undefined : EYEWEAR[eyes];
      if (worn)
        this.show(
          kept(parts, parts.hats, `${eyes} ${cls}`, (b) => worn.build(b, HEAD[cls], palette, team)),
          matrix,
        );
      // Glass is blended, so it comes after skull and face, which have to be there to show
      // through.
      if (worn?.glass)
        this.show(
          kept(parts, parts.hats, `${eyes} glass ${cls}`, (b) => worn.glass!(b, HEAD[cls])),
          matrix,
          { blend: true },
        );
    }
    if (wear)
      this.show(
        kept(parts, parts.hats, `${hatKey} ${cls} ${team}`, (b) => wear.build(b, HEAD[cls], palette, team)),
        matrix,
      );
  }

  face(face: CastFace): Mesh {
    const { cls, team, palette, parts } = this;
    const [key, open] = faceKey(cls, team, face);
    // The mesh is built with the opening that `faceKey` gives back, not with the one that came in.
    // Otherwise its shape would depend on who asked first under that key.
    const shown = open === undefined ? face : { ...face, open };
    return kept(parts, parts.faces, key, (b) =>
      cls === 'torchel' ? buildMask(b, shown, palette) : buildFace(b, cls, shown, palette),
    );
  }

  hand(side: Side, shape: CastHand, matrix: ArrayLike<number>): void {
    const { cls, palette } = this;
    this.show(
      this.part(`hand ${side} ${shape}`, (b) => buildCastHand(b, cls, side, shape, palette)),
      matrix,
    );
  }
}

/** Builds the faces of these actors with each opening of their mouths: nobody waits for one while he speaks. */
export function warmFaces(parts: CastParts, actors: readonly Actor[]): void {
  for (const actor of actors) {
    // Nothing is to be shown, and `face` only builds, so an empty function will do.
    const dresser = new Dresser(parts, actor, () => {});
    const { face = {} } = actor;
    // From shut to wide open with both ends: five steps would be 0, 0.25, 0.5, 0.75 and 1. A face
    // without an opening needs one mesh.
    if (face.open === undefined) dresser.face(face);
    else for (let step = 0; step < mouthSteps; step++) dresser.face({ ...face, open: step / (mouthSteps - 1) });
  }
}

/** A hand turns towards the handle it holds, as long as its wrist is about there. */
function handOn(
  gun: string,
  side: Side,
  size: number,
  place: ArrayLike<number>,
  wrist: ArrayLike<number>,
): Matrix | undefined {
  const handle = handleOf(gun, side);
  if (!handle) return undefined;
  // `place` is the matrix of the gun and `TWO` tells where on the gun the hand belongs, so this is
  // where the wrist should be.
  const ideal = M4.point(place, TWO[gun]![side === 'L' ? 'hL' : 'hR']);
  const at = [wrist[12]!, wrist[13]!, wrist[14]!];
  // Farther away than this the hand has let go, and the caller falls back to the plain wrist.
  if (V3.len(V3.sub(ideal, at)) > 0.16) return undefined;
  const turn = M4.mul(place, gripTurn(handle, side, size));
  // The turn of the gun, at the wrist that the arm has reached.
  const moved = V3.add(V3.sub([turn[12]!, turn[13]!, turn[14]!], [place[12]!, place[13]!, place[14]!]), at);
  // Elements 12 to 14 are the position. The offset of the grip from the gun is kept but starts at
  // the real wrist: with the gun at x 1, the turn at 1.02 and the wrist at 1.3, the hand lands at
  // 1.32.
  turn.set(moved, 12);
  return turn;
}

/** How things lie in a fist: cups and pistols stand upright on it, blades stick out beside the thumb. */
const upright = M4.rotX(Math.PI / 2);
const blades = new Set(['longsword', 'knife', 'wrench', 'lasso']);

const draw: MercenaryCast['draw'] = (target, parts, actor, bones, options = {}) => {
  const tints = [actor.tint, options.tint].filter((tint) => tint !== undefined);
  // Tints multiply part by part: 0.5 from the actor and 0.5 from the caller make 0.25.
  const tint = tints.length === 0 ? undefined : tints.reduce((one, other) => one.map((part, at) => part * other[at]!));
  // Keys are added only when there is a value, so the target never sees a `tint` or `pre` that is
  // undefined.
  const common: DrawOptions = { ...(tint && { tint }), ...(options.pre && { pre: options.pre }) };
  const show = (mesh: Mesh, matrix: ArrayLike<number>, own?: DrawOptions) =>
    target.draw(mesh, matrix, own ? { ...common, ...own } : common);
  const dresser = new Dresser(parts, actor, show);
  dresser.body(bones, actor);
  const { gun, gunM, gunOpts, itemR, headScale, grips = {}, cls } = actor;
  // The scale stands to the right of the bone, so the head grows about its own joint and stays on
  // the neck.
  if (bones.head) dresser.head(headScale === undefined ? bones.head : M4.mul(bones.head, M4.scale(headScale)), actor);
  const isHeld = gun !== undefined && gun in TWO;
  // The gun hangs on the chest, not on a hand; the hands come to it. `gunM` from the actor goes
  // before the usual hold.
  const place =
    isHeld && bones.chest ? M4.mul(bones.chest, (gunM as Matrix | undefined) ?? twoHanded(gun, gunOpts).M) : undefined;
  if (place) show(gunMesh(parts, gun!), place);
  const size = ARMS[cls].hand;
  for (const side of sides) {
    const wrist = bones[`hand${side}`];
    if (!wrist) continue;
    const hand = (place && handOn(gun!, side, size, place, wrist)) ?? wrist;
    // A gun in both hands closes both. Otherwise just the right hand grips, and only if there is
    // something for it; `grips` overrules either.
    const holds = place || (side === 'R' && (itemR ?? gun) !== undefined);
    dresser.hand(side, grips[side] ?? (holds ? 'grip' : 'relax'), hand);
    // A gun that needs one hand only lies in the right one.
    const item = side === 'R' ? (itemR ?? (isHeld ? undefined : gun)) : undefined;
    // An unknown item is passed over here, while `gunMesh` would throw.
    if (item === undefined || !(item in GUNS)) continue;
    const palm = M4.mul(hand, M4.translate(...palmOf(side, size)));
    show(gunMesh(parts, item), blades.has(item) ? palm : M4.mul(palm, upright));
  }
};

const gunMesh: MercenaryCast['gunMesh'] = (parts, gun) => {
  const fill = GUNS[gun];
  // Throwing names the wrong key at once; a missing function would fail later, inside the
  // renderer.
  if (!fill) throw new Error(`there is no gun "${gun}"`);
  return kept(parts, parts.guns, gun, fill);
};

const propMesh: MercenaryCast['propMesh'] = (parts, prop) => {
  const fill = PROPS[prop];
  if (!fill) throw new Error(`there is no prop "${prop}"`);
  return kept(parts, parts.props, prop, fill);
};

/** Ten bodies of few polygons, their hats, guns and props. */
export const GlimmetCast: MercenaryCast = {
  build,
  solve: (cls, pose) => solve(pose, D[cls]),
  draw,
  standY,
  twoHanded,
  gunMesh,
  propMesh,
  // The label shares the shelf of the props under a longer key. A prop without one gets an empty
  // mesh, so a caller can draw body and label without asking.
  propParts: (parts, prop) => ({
    body: propMesh(parts, prop),
    label: kept(parts, parts.props, `${prop} label`, LABELS[prop] ?? (() => {})),
  }),
  D,
  HEAD,
  TWO,
  GUNS,
  PROPS,
};

import { handMesh } from '#kits/films/person/person.ts';
import { Frames, Skin, SkinBuilder } from '#kits/films/person/skin.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, DrawOptions, Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { bonesOf, buildBody, buildPrint, NECK_TOP, profile, sizeFor } from './bodies.ts';
import { EXPRESSIONS, expressionOf, faceArea, facePainter } from './faces.ts';
import { CROWD_COUNT, FORMS, PROPS } from './forms.ts';
import { buildGynoid, drawGynoid, type Gynoid } from './gynoid.ts';
import { buildHair, HAIR, SHELLS, sideLocks } from './hair.ts';
import { glow, headNormal, headPatch, headPoint, shine, skinPatch } from './head.ts';
import { buildHead, povArmMesh } from './makers.ts';
import { dimensionsOf, solvePose } from './solve.ts';
import { type CastActor, type CastPose, type Form, partNames, type Solved, type Triple } from './types.ts';

export interface FormMeshes {
  /** The body in one piece; it takes the pose that is drawn. */
  body: Skin;
  frames: Frames;
  prints: readonly { skin: Skin; texture: Texture }[];
  head: Mesh;
  face: Mesh;
  /** Hair that swings behind the head. */
  back: Mesh;
  posed?: Solved;
}
export interface PovArm {
  side: 'L' | 'R';
  sleeve: Colour;
  hand: Colour;
  at?: Triple;
  rot?: Triple;
  prop?: string;
  propTilt?: number;
}

/** Meshes and faces of one renderer, each built when it is first asked for. They end with it. */
export class Parts {
  private readonly r: Renderer;
  private readonly forms = new Map<string, FormMeshes>();
  private readonly meshes = new Map<string, Mesh>();
  private readonly faces = new Map<string, Texture>();
  private android: Gynoid | undefined;

  constructor(r: Renderer) {
    this.r = r;
  }

  private kept(key: string, build: (b: Builder) => unknown): Mesh {
    let mesh = this.meshes.get(key);
    if (!mesh) {
      mesh = this.r.build(build);
      this.meshes.set(key, mesh);
    }
    return mesh;
  }

  form(id: string): FormMeshes {
    let made = this.forms.get(id);
    if (!made) {
      made = this.buildForm(id);
      this.forms.set(id, made);
    }
    return made;
  }

  private buildForm(id: string): FormMeshes {
    const { r } = this;
    const form = formOf(id);
    const d = dimensionsOf(form);
    const size = sizeFor(d);
    const hair = buildHair(form.hair);
    buildHead(hair.head, form.skin);
    for (const gear of form.gear ?? []) gear(hair.head);
    const body = new SkinBuilder(size);
    buildBody(body, form, d);
    const prints = Object.entries(form.prints ?? {}).map(([what, painter]) => {
      const skin = new SkinBuilder(size);
      buildPrint(skin, what as 'torso', d);
      return { skin: new Skin(r, skin), texture: this.picture(painter) };
    });
    return {
      body: new Skin(r, body),
      frames: new Frames(size),
      prints,
      head: r.mesh(hair.head),
      face: this.face,
      back: r.mesh(hair.back),
    };
  }

  /** A picture of the table of painters, painted once. */
  picture(name: string): Texture {
    const key = `picture ${name}`;
    let texture = this.faces.get(key);
    if (!texture) {
      const paint = PAINTERS[name];
      if (!paint) throw new Error(`No painter ${name}`);
      texture = this.r.texture(256, paint);
      this.faces.set(key, texture);
    }
    return texture;
  }

  /** The part of the head on which faces are painted. */
  private get face(): Mesh {
    const { yaw, low, high } = faceArea;
    return this.kept('face', (b) => skinPatch(b, 1.006, [-yaw, yaw], [low, high], [18, 14], [1, 1, 1, 0]));
  }

  expression(id: string, name: string, isBlinking: boolean): Texture {
    const form = formOf(id);
    // Whoever paints pieces of the face has one of its own.
    const key = `${form.pieces ? id : (form.person ?? id)} ${name} ${isBlinking}`;
    let texture = this.faces.get(key);
    if (!texture) {
      texture = this.r.texture(256, facePainter(form, name, expressionOf(name), isBlinking), { clamp: true });
      this.faces.set(key, texture);
    }
    return texture;
  }

  prop(id: string): Mesh {
    const build = PROPS[id];
    if (!build) throw new Error(`No prop ${id}`);
    return this.kept(`prop ${id}`, build);
  }

  povArm(key: string, sleeve: Colour, hand: Colour): Mesh {
    return this.kept(`arm ${key}`, (b) => povArmMesh(b, sleeve, hand));
  }

  get gynoid(): Gynoid {
    this.android ??= buildGynoid(this.r);
    return this.android;
  }
}

function formOf(id: string): Form {
  const form = FORMS[id];
  if (!form) throw new Error(`No form ${id}`);
  return form;
}

const dimsOf = (id: string) => dimensionsOf(id === 'gynoid' ? { body: 'her' } : formOf(id));

function solve(id: string, pose: CastPose): Solved {
  return solvePose(dimsOf(id), pose);
}

/** Fills in the matrices of an actor and where head and hips are. */
function place(actor: CastActor): Solved {
  const m = solve(actor.form, actor.pose);
  if (actor.base) for (const part of [...partNames, 'footL', 'footR'] as const) m[part] = M4.mul(actor.base, m[part]!);
  actor.m = m;
  actor.head = M4.point(m.head, [0, 0, 0]);
  actor.hips = M4.point(m.hips, [0, 0, 0]);
  return m;
}

type PassOptions = DrawOptions & { shadow?: boolean };

function drawActor(r: Renderer, X: Parts, actor: CastActor, options?: PassOptions): void {
  if (actor.hidden) return;
  const m = actor.m ?? place(actor);
  const { pose, holo = 0 } = actor;
  if (holo > 0 && options?.shadow) return; // Light throws no shadow.
  const { shadow: _shadow, ...pass } = options ?? {};
  const look: DrawOptions =
    holo > 0 ? { ...pass, additive: true, alpha: 0.16 * holo, tint: [0.5, 0.9, 1.4], rim: 1.5 } : pass;
  if (actor.form === 'gynoid') drawGynoid(r, X, m, look, pose);
  else drawForm(r, X, actor.form, m, pose, look);
  for (const { id, part, at: [x, y, z] = [0, 0, 0], rot = [0, 0, 0] } of actor.props ?? [])
    r.draw(
      X.prop(id),
      M4.chain(m[part], M4.translate(x, y, z), M4.rotY(rot[1]), M4.rotX(rot[0]), M4.rotZ(rot[2])),
      look,
    );
}

function drawForm(r: Renderer, X: Parts, id: string, m: Solved, pose: CastPose, look: DrawOptions): void {
  const meshes = X.form(id);
  const { body, frames, prints, head, face, back } = meshes;
  const d = dimsOf(id);
  const form = formOf(id);
  const bones = bonesOf(m, d);
  if (meshes.posed !== m) {
    meshes.posed = m;
    frames.update(bones, (pose.skirtSwing ?? 0) * 0.3);
    body.update(frames);
    for (const { skin } of prints) skin.update(frames);
  }
  r.draw(body.mesh, null, look);
  if (!look.flat) for (const { skin, texture } of prints) r.draw(skin.mesh, null, { ...look, texture });
  for (const side of ['L', 'R'] as const) {
    const grip = typeof pose.grips === 'string' ? pose.grips : (pose.grips?.[side] ?? 'relax');
    const colour = form.arm.hand ?? form.skin;
    r.draw(handMesh(r, side, grip, colour, 0.86), bones[`hand${side}`], look);
  }
  r.draw(head, m.head, look);
  const neck = M4.chain(m.head, M4.rotZ(0.25 * (pose.hair ?? 0)), M4.rotX(0.2 * Math.abs(pose.hair ?? 0)));
  r.draw(back, neck, look);
  if (look.flat) return;
  const texture = X.expression(id, pose.face ?? 'calm', Number(pose.blink ?? 0) > 0.5);
  r.draw(face, m.head, { ...look, texture, spec: [0, 1] });
}

/** Right, up and backwards of a camera, and where it is. */
function viewFrame({ eye = [0, 0, 0], at = [0, 0, -1] }: Camera): Matrix {
  const f = V3.norm(V3.sub(at, eye));
  const across = V3.cross(f, [0, 1, 0]);
  const right = V3.len(across) < 1e-4 ? [1, 0, 0] : V3.norm(across);
  const up = V3.cross(right, f);
  const [ex, ey, ez] = eye as [number, number, number];
  return new Float32Array([right[0]!, right[1]!, right[2]!, 0, ...up, 0, -f[0], -f[1], -f[2], 0, ex, ey, ez, 1]);
}

/** The arms of whoever looks through the camera. */
function drawPov(r: Renderer, X: Parts, camera: Camera, arms: readonly PovArm[]): void {
  const frame = viewFrame(camera);
  for (const { side, sleeve, hand, at, rot, prop, propTilt } of arms) {
    const s = side === 'L' ? -1 : 1;
    const [x, y, z] = at ?? [0.2 * s, -0.3, -0.14];
    const turn = rot ?? [0.32, 0.2 * s, 0];
    const arm = M4.chain(frame, M4.translate(x, y, z), M4.rotY(turn[1]), M4.rotX(turn[0]), M4.rotZ(turn[2]));
    r.draw(X.povArm(`${sleeve}:${hand}`, sleeve, hand), arm);
    if (prop) r.draw(X.prop(prop), M4.chain(arm, M4.translate(0, 0.03, -0.5), M4.rotX(propTilt ?? -0.2)));
  }
}

/** Pictures for clothes by name; cast files add their own. */
const PAINTERS: Record<string, TexturePainter> = {};

/** Forms and poses become characters. Cast files put their own into the tables. */
export const Cast = {
  FORMS,
  PROPS,
  HAIR,
  SHELLS,
  EXPRESSIONS,
  PAINTERS,
  NECK_TOP,
  CROWD_COUNT,
  partsFor: (r: Renderer): Parts => new Parts(r),
  dimsOf,
  solve,
  place,
  drawActor,
  drawPov,
  viewFrame,
  headPoint,
  headNormal,
  headPatch,
  profile,
  sideLocks,
  glow,
  shine,
};

/*
 * Lays out the animation buttons in up to four columns: playback and frame range, keys of the
 * active object, tracking axes, and the shapes of a mesh. Each part needs more than the one
 * before, so the function returns early when there is no animation module, no active object or no
 * shape key. The buttons that delete keys or shapes ask first and change the data only after a
 * yes.
 */
import { column, panelKit, split } from '../buttons/kit.ts';
import type { Mesh, SceneObject } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { okee } from '../ui/messages.ts';

export const ANIM_WIDTH = 640;

/** Frames, keys and what an object follows. */
export function animPanel(ctx: Ctx, _area: Area, block: Block): void {
  const { Anim } = MW204;
  const { r } = ctx.scene;
  if (!Anim) return;
  const kit = panelKit(ctx, block);
  const object = MW204.Buts.activeOb(ctx);

  const first = column(8, 130);
  kit.but(first(), 'PLAY', () => Anim.play(ctx), 'Play in the 3D window (ALT+A); a press stops it', COL.SALMON).quiet =
    true;
  const [from, to] = split(first(), 2);
  kit.num(from!, 'Sta ', r, 'sfra', 1, 18000, 1, 0, 'First frame');
  kit.num(to!, 'End ', r, 'efra', 1, 18000, 1, 0, 'Last frame');
  kit.num(first(), 'Frs/sec: ', r, 'frs_sec', 1, 120, 1, 0, 'Frames in a second');
  // Returns the handler for a button. The frame is read from the scene when the panel is built,
  // not when the button is pressed.
  const go = (frame: number) => () => Anim.setFrame(ctx, frame);
  const [start, end] = split(first(), 2);
  kit.but(start!, 'To start', go(r.sfra), 'The first frame (SHIFT+LEFT)').quiet = true;
  kit.but(end!, 'To end', go(r.efra), 'The last frame (SHIFT+RIGHT)').quiet = true;
  // Playing and the frame range belong to the scene, so they are offered without an active object;
  // the rest is not.
  if (!object) return;

  const second = column(144, 130);
  const menu = () => void Anim.insertKeyMenu(ctx);
  kit.but(second(), 'Insert key', menu, 'Remembers place, turn or size at this frame (I in the 3D window)', COL.SALMON);
  // Adds up the points of all curves: three curves with two points each count as 6 keys. An object
  // without `ipo` has 0 and gets no remove button.
  const keys = object.ipo?.curves.reduce((sum, { bezt }) => sum + bezt.length, 0) ?? 0;
  const [x, y, , h] = second();
  block.label(`${keys} keys of ${object.name}`, x, y, 130, h);
  if (keys > 0)
    kit.but(second(), 'Remove keys', () => removeKeys(ctx, object), 'The object stands still again').quiet = true;

  const third = column(280, 150);
  const axes = ['X', 'Y', 'Z', '-X', '-Y', '-Z'] as const;
  const [tx, ty, , th] = third();
  block.label(object.track ? `Looks at ${object.track.name} with` : 'Its front, when it tracks:', tx, ty, 150, th);
  split(third(), 6).forEach((box, at) => {
    kit.row(box, axes[at]!, object, 'trackaxis', axes[at]!, 'The axis that points at what is tracked');
  });
  const [ux, uy, , uh] = third();
  block.label('Upright:', ux, uy, 150, uh);
  split(third(), 3).forEach((box, at) => {
    const axis = (['X', 'Y', 'Z'] as const)[at]!;
    kit.row(box, axis, object, 'upaxis', axis, 'The axis that stays upright');
  });

  // Other types than meshes get a null key here, so the shape column is left out for them as for a
  // mesh without shapes.
  const { key } = object.type === 'mesh' ? (object.data as unknown as Mesh) : { key: null };
  if (!key) return;
  const fourth = column(436, 190);
  const [kx, ky, , kh] = fourth();
  block.label(`Shapes at ${key.blocks.map(({ pos }) => pos).join(', ')}`, kx, ky, 190, kh);
  kit.num(fourth(), 'Slurph: ', key, 'slurph', -500, 500, 1, 0, 'The last vertex lags so many frames behind');
  const remove = (which: typeof key.blocks, question: string) => async () => {
    if (!(await okee(ctx, question))) return;
    // Compares the blocks themselves, not their positions, so another shape at the same frame
    // stays.
    key.blocks = key.blocks.filter((block) => !which.includes(block));
    // A key without shapes is not kept: it leaves the main data, and the mesh lets go of it.
    if (key.blocks.length === 0) {
      ctx.main.remove(key);
      (object.data as unknown as Mesh).key = null;
    }
    Anim.frameChanged(ctx);
    ctx.changed();
  };
  const here = key.blocks.filter(({ pos }) => pos === ctx.scene.cfra);
  // The label serves twice, as the text on the button and as the question asked before removal.
  const offer = (label: string, which: typeof key.blocks, tip: string) => {
    kit.but(fourth(), label, remove(which, label), tip).quiet = true;
  };
  if (here.length > 0) offer('Remove this shape', here, 'The others stay as they are');
  offer('Remove shapes', key.blocks, 'The mesh keeps the shape it has now');
}

async function removeKeys(ctx: Ctx, object: SceneObject): Promise<void> {
  if (!(await okee(ctx, 'Remove keys'))) return;
  // Must come before the field is cleared, since it needs the old `ipo` to give up this object's
  // use of it.
  MW204.Data.idUnlink(object.ipo);
  object.ipo = null;
  ctx.changed();
}

/*
 * Builds the edit buttons of a mesh: surface settings and materials at any time, shaping and
 * sweeping tools only in edit mode. The tools stand in two tables of label, action and tip, which
 * the panel spreads over its cells. Their settings are kept in two objects of the module rather
 * than in the mesh, so the number fields write there and the tools read them when pressed.
 * Operations on the edited mesh go through one wrapper that reports the change afterwards.
 */
import { column, panelKit, placed, split } from '../buttons/kit.ts';
import type { Mesh, SceneObject } from '../data/types.ts';
import type { SpinSettings } from '../edit/commands.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { slotButton } from '../shading/slot-button.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { notice, okee } from '../ui/messages.ts';

/** The settings of the spinning tools; they hold for the whole suite. */
const turning: Required<SpinSettings> = { degr: 90, step: 9, turn: 1, clockwise: true, dup: false, screw: false };
/**
 * `doubles` is a distance; `random` is in percent, so 15 reaches the subdivision as 0.15.
 */
const limits = { doubles: 0.001, random: 15 };

type Tool = [label: string, act: (ctx: Ctx) => void, tip: string];
/**
 * Taken when the module loads, so both must be in `MW204` before that; `Render` and `Shading` are
 * looked up later and may be absent.
 */
const { MeshOps, Edit } = MW204;

/**
 * Turns an operation on a mesh into a button's action. Without an edited mesh it does nothing;
 * otherwise the operation runs first and `Edit.changed` follows.
 */
const onMesh =
  (act: (mesh: NonNullable<Ctx['G']['editMesh']>) => unknown) =>
  (ctx: Ctx): void => {
    if (!ctx.G.editMesh) return;
    act(ctx.G.editMesh);
    Edit.changed(ctx);
  };

/**
 * The press came from a button in the panel, so the tool needs a 3D window to work in; without one
 * nothing is extruded.
 */
const extrude = (ctx: Ctx) => {
  const area = Edit.viewArea(ctx);
  if (!area) return;
  // The pointer goes on from the middle of the 3D window, where the extruded part is dragged.
  ctx.mouse = [Math.round((area.win.x1 + area.win.x2) / 2), Math.round((area.win.y1 + area.win.y2) / 2)];
  Edit.extrudeTool(ctx, area);
};

/**
 * The panel has exactly six cells for these. A seventh tool would need one more box in
 * `meshPanel`.
 */
const shaping: Tool[] = [
  ['Subdivide', onMesh((mesh) => MeshOps.subdivide(mesh)), 'Cuts the selected faces into smaller ones'],
  [
    'Fract Subd',
    onMesh((mesh) => MeshOps.subdivide(mesh, { fractal: limits.random / 100 })),
    'Cuts them and shakes the new vertices',
  ],
  ['Smooth', onMesh(MeshOps.smooth), 'Moves each vertex towards its neighbors'],
  ['To Sphere', (ctx) => void Edit.toSphereTool(ctx), 'Moves the selection onto a ball'],
  ['Flip Normals', onMesh(MeshOps.flipNormals), 'Turns the selected faces round'],
  [
    'Rem Doubles',
    (ctx) => onMesh((mesh) => notice(ctx, `Removed: ${MeshOps.removeDoubles(mesh, limits.doubles)}`))(ctx),
    'Joins vertices that lie on each other',
  ],
];

/**
 * The variants spread `turning` into a new object, so `screw` and `dup` hold for one call and the
 * shared settings stay unchanged. Four cells are laid out for them.
 */
const sweeping: Tool[] = [
  ['Extrude', extrude, 'Pulls the selection out (E)'],
  ['Screw', (ctx) => Edit.spin(ctx, { ...turning, screw: true }), 'Turns the selected edge and lifts it'],
  ['Spin', (ctx) => Edit.spin(ctx, turning), 'Turns the selection around the 3D cursor'],
  ['Spin Dup', (ctx) => Edit.spin(ctx, { ...turning, dup: true }), 'Leaves copies around the 3D cursor'],
];

/** What belongs to a mesh, in and out of edit mode. */
export function meshPanel(ctx: Ctx, block: Block, object: SceneObject): void {
  const mesh = object.data as unknown as Mesh & { smesh: boolean; twoSided: boolean };
  const kit = panelKit(ctx, block);
  // Both must hold: while another object is being edited, this mesh gets the short panel.
  const editing = ctx.G.obedit === object && ctx.G.editMesh !== null;
  block.col = COL.GREY;

  const first = column(84, 118);
  const surface = kit.tog(first(), 'S-Mesh', mesh, 'smesh', 'Shows the smooth surface that the faces hold in');
  // The stamp goes up after each change to how the mesh looks, here as in the face shading below.
  surface.func = () => mesh.stamp++;
  kit.num(first(), 'Subdiv: ', mesh, 'subdiv', 1, 4, 1, 0, 'How finely that surface is cut; one finer in pictures');
  const [smooth, solid] = split(first(), 2);
  // In edit mode the change goes through `Edit`; otherwise it is written to each face of the mesh,
  // selected or not.
  const setFaces = (on: boolean) => () => {
    if (editing) Edit.setSmooth(ctx, on);
    else for (const face of mesh.faces) face.smooth = on;
    mesh.stamp++;
  };
  kit.but(smooth!, 'Set Smooth', setFaces(true), 'Faces are shaded as one round surface');
  kit.but(solid!, 'Set Solid', setFaces(false), 'Each face has its own shade');
  kit.tog(first(), 'Double Sided', mesh, 'twoSided', 'Faces are seen from both sides');
  const { Shading } = MW204;
  const [sticky, faces] = split(first(), 2);
  /** Switched off, they forget everything: nothing brings it back. */
  const toggle = (act?: (ctx: Ctx, object: SceneObject) => void, forget?: string) => async () => {
    if (!forget || (await okee(ctx, forget))) act?.(ctx, object);
  };
  // The question is settled when the panel is built. With sticky data there it asks before
  // forgetting; without, the text is empty and the toggle runs at once. TexFace below works the
  // same way.
  block.tog({
    label: 'Sticky',
    ...placed(sticky!),
    get: () => Boolean(mesh.sticky),
    set: toggle(Shading?.toggleSticky, mesh.sticky ? 'Forget sticky places' : ''),
    tip: 'Vertices remember where they are seen now, for textures',
  }).quiet = true;
  block.tog({
    label: 'TexFace',
    ...placed(faces!),
    get: () => Boolean(mesh.tfaces),
    set: toggle(Shading?.toggleTexFace, mesh.tfaces ? 'Remove texture coordinates' : ''),
    tip: 'Faces have texture coordinates',
  }).quiet = true;
  // The mesh has no such switch, only `texspace`, where null means automatic. This small object
  // lends the toggle a field to write to.
  const space = { auto: mesh.texspace === null };
  kit.tog(first(), 'AutoTexSpace', space, 'auto', 'Textures follow the size of the mesh').func = () => {
    // Switched off, the mesh keeps the space computed now as a fixed one. Without a renderer there
    // is none to keep, and it stays automatic.
    mesh.texspace = space.auto ? null : (MW204.Render?.texSpace(mesh) ?? null);
  };

  // Declared at the end of the function, but it reads `Shading`, so the call has to come after
  // that constant.
  materialButtons();
  if (!editing) {
    const [x, y] = column(336, 200)();
    block.label('More tools stand here in edit mode (TAB)', x, y, 0, 14);
    return;
  }
  const tools = column(336, 150);
  // Three boxes cut in two give six cells, filled row by row in the order of `shaping`.
  const cells = [tools(), tools(), tools()].flatMap((box) => split(box, 2));
  shaping.forEach(([label, act, tip], at) => void kit.but(cells[at]!, label, () => act(ctx), tip));
  kit.num(tools(), 'Limit: ', limits, 'doubles', 0.0001, 1, 0.001, 4, 'Doubles lie nearer together than this');
  kit.num(tools(), 'Rand fac: ', limits, 'random', 1, 100, 1, 0, 'How much fractal subdivision shakes');
  const [hide, reveal] = split(tools(), 2);
  kit.but(hide!, 'Hide', () => Edit.hide(ctx), 'Hides the selection (H)');
  kit.but(reveal!, 'Reveal', () => Edit.reveal(ctx), 'Shows everything again (ALT+H)');

  const sweeps = column(492, 150);
  const places = [sweeps(), sweeps()].flatMap((box) => split(box, 2));
  // Set before the sweeping buttons are added and put back to grey after them, so that the fields
  // below do not take the colour.
  block.col = COL.SALMON;
  sweeping.forEach(([label, act, tip], at) => void kit.but(places[at]!, label, () => act(ctx), tip));
  block.col = COL.GREY;
  // This field and those below write into `turning`, which the sweeping tools read at the next
  // press.
  kit.num(sweeps(), 'Degr: ', turning, 'degr', 10, 360, 5, 0, 'How far a spin turns');
  const [steps, turns] = split(sweeps(), 2);
  kit.num(steps!, 'Steps ', turning, 'step', 1, 180, 1, 0, 'How many faces a turn has');
  kit.num(turns!, 'Turns ', turning, 'turn', 1, 50, 1, 0, 'Turns of a screw');
  kit.tog(sweeps(), 'Clockwise', turning, 'clockwise', 'Spins turn this way');

  function materialButtons(): void {
    const next = column(208, 122);
    // There may be no active material; then the slot number is drawn without its colour swatch.
    const material = Shading?.activeMaterial(ctx);
    const [number, swatch] = split(next(), 2);
    slotButton(block, number!, object);
    if (material) kit.colour(swatch!, material, ['r', 'g', 'b'], material.name);
    const [add, remove] = split(next(), 2);
    kit.but(add!, 'New', () => Shading?.addSlot(ctx, object), 'One more material for other faces');
    kit.but(remove!, 'Delete', () => Shading?.removeSlot(ctx, object), 'Remove this material slot').quiet = true;
    // Selecting and assigning work on the faces being edited, so outside edit mode the column ends
    // here.
    if (!editing) return;
    const [select, deselect] = split(next(), 2);
    kit.but(select!, 'Select', () => Shading?.selectByMaterial(ctx, true), 'Select the faces that have it');
    kit.but(deselect!, 'Deselect', () => Shading?.selectByMaterial(ctx, false), 'Deselect the faces that have it');
    kit.but(next(), 'Assign', () => Shading?.assignMaterial(ctx), 'Give it to the selected faces');
  }
}

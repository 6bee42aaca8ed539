/*
 * Stores the present state of objects and other owners as animation keys: channel values become
 * keys on Ipo curves, while the shape of a mesh becomes a block in its own key data. The two menus
 * turn a picked row into a list of channel names and end in `insertKeys`, or in `insertMeshKey`
 * for a shape. Object channels are keyed at the time `obTime` gives, the others at the scene frame
 * as it stands.
 */
import { idUser } from '../data/defaults.ts';
import type { Key, Mesh, SceneObject } from '../data/types.ts';
import { shapeOf } from '../edit/mesh-basics.ts';
import type { Ctx } from '../hooks.ts';
import { copy } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { selectedBases } from '../object/select.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { channels, type IpoType } from './channels.ts';
import { insertKey } from './curves.ts';
import { curveOf, ensureIpo, type IpoOwner, obTime } from './evaluate.ts';

/**
 * `axes('Loc', 'Rot')` gives LocX, LocY, LocZ, RotX, RotY, RotZ.
 */
const axes = (...names: string[]): string[] => names.flatMap((name) => ['X', 'Y', 'Z'].map((axis) => name + axis));

const objectModes: Record<number, string[]> = {
  0: axes('Loc'),
  1: axes('Rot'),
  2: axes('Size'),
  3: axes('Loc', 'Rot'),
  4: axes('Loc', 'Rot', 'Size'),
  5: ['Layer'],
};
/**
 * Has no entry in `objectModes`: the names stay undefined, and `insertKeys` then falls back to the
 * curves that hold keys.
 */
const AVAILABLE = 9;

/** Keys channels of any owner; without names, those that have keys already. */
function insertKeys(ctx: Ctx, owner: IpoOwner, type: IpoType, frame: number, names?: readonly string[]): void {
  const ipo = ensureIpo(ctx, owner, type);
  for (const name of names ?? ipo.curves.filter(({ bezt }) => bezt.length > 0).map((curve) => curve.name)) {
    // A name without a channel is skipped before `curveOf` is asked for its curve.
    const channel = channels[type][name];
    if (channel) insertKey(curveOf(ipo, name, true), frame, channel.get(owner));
  }
}

export function insertObKeys(ctx: Ctx, object: SceneObject, mode: number): void {
  const names = objectModes[mode];
  // A mode that is neither in the table nor AVAILABLE sets no key and only ensures the Ipo.
  if (names || mode === AVAILABLE) insertKeys(ctx, object, 'OB', obTime(object, ctx.scene.cfra), names);
  else ensureIpo(ctx, object, 'OB');
}

/** Stores the shape of a mesh for the current frame. */
export function insertMeshKey(ctx: Ctx, object: SceneObject): void {
  const mesh = object.data as unknown as Mesh;
  const isEdited = ctx.G.obedit === object;
  // During editing the edit data is stored first, because `shapeOf` reads the mesh below.
  if (isEdited) MW204.Edit.store(ctx, false);
  mesh.key ??= idUser(ctx.main.add('KE', 'Key', { blocks: [], type: 'normal', slurph: 0, ipo: null }) as Key);
  const shape = shapeOf(mesh);
  const { blocks } = mesh.key;
  const pos = ctx.scene.cfra;
  // One block per frame: a second key on the same frame replaces the shape and adds no block.
  const there = blocks.find((block) => block.pos === pos);
  if (there) there.data = shape;
  else blocks.push({ pos, data: shape });
  // Vertices were added or removed since the others were stored: there is no way from their shapes to this one.
  for (const block of blocks) if (block.data.length !== shape.length) block.data = shape.map(copy);
  // A new block was pushed at the end, so the order by frame has to be made again.
  blocks.sort((a, b) => a.pos - b.pos);
  if (isEdited) ctx.G.keyedShape = shapeOf(mesh);
}

/** After editing, the shape nearest to the current frame is the edited one. */
export function updateKeyFromEdit(ctx: Ctx, object: SceneObject): void {
  const mesh = object.data as unknown as Mesh;
  const blocks = mesh.key?.blocks ?? [];
  const far = ({ pos }: { pos: number }) => Math.abs(pos - ctx.scene.cfra);
  // On a tie the earlier block in the list wins: with keys at 1 and 11 and the scene at 6, both
  // are 5 away and key 1 stays. An empty list gives undefined, which the next line catches.
  const nearest = blocks.reduce((best, block) => (far(block) < far(best) ? block : best), blocks[0]!);
  if (!nearest) return;
  // With an unchanged vertex count only the nearest block is rewritten; otherwise the whole list
  // takes the edited shape, so that the counts agree again.
  const changed = nearest.data.length === mesh.verts.length ? [nearest] : blocks;
  for (const block of changed) block.data = shapeOf(mesh);
}

export async function insertKeyMenu(ctx: Ctx): Promise<void> {
  const active = ctx.scene.basact?.object;
  if (!active) return;
  // The number after `%x` is what the menu returns: 0 to 5 and 9 are modes of `insertObKeys`, 6 is
  // the blank row and 7 the mesh shape.
  const rows = 'Insert Key %t|Loc%x0|Rot%x1|Size%x2|LocRot%x3|LocRotSize%x4|Layer%x5|Avail%x9';
  const choice = await popupMenu(ctx, active.type === 'mesh' ? `${rows}| %x6|Mesh%x7` : rows);
  if (choice === null || choice < 0 || choice === 6) return;
  if (choice === 7) insertMeshKey(ctx, active);
  else for (const { object } of selectedBases(ctx)) insertObKeys(ctx, object, choice);
  ctx.changed();
}

/** What the buttons window offers to key, by the type of what it shows. */
const groups: Partial<Record<IpoType, Record<string, string>>> = {
  MA: {
    RGB: 'R G B',
    Alpha: 'Alpha',
    'Halo Size': 'HaSize',
    'All Colour': 'R G B SpecR SpecG SpecB MirR MirG MirB Ref Alpha Emit Amb Spec Hard',
    'Texture Place': 'OfsX OfsY OfsZ',
    'Texture Size': 'SizeX SizeY SizeZ',
  },
  WO: {
    'Zenith RGB': 'ZenR ZenG ZenB',
    'Horizon RGB': 'HorR HorG HorB',
    Mist: 'Misi MisSta MisDi MisHi',
    'Texture Place': 'OfsX OfsY OfsZ',
  },
  LA: { RGB: 'R G B', Energy: 'Energ', Distance: 'Dist', 'Spot Size': 'SpoSi SpoBl' },
  CA: { Lens: 'Lens', Clipping: 'ClSta ClEnd' },
};

export async function insertKeyOf(ctx: Ctx, owner: IpoOwner, type: IpoType): Promise<void> {
  const rows = Object.entries(groups[type] ?? {});
  // These rows carry no number and come back as their position: 1 in the LA menu is Energy, thus
  // `Energ`. Avail returns 9, where `rows` has nothing, so the names stay undefined. A group
  // therefore has to stay below ten rows.
  const choice = await popupMenu(ctx, `Insert Key %t|${rows.map(([label]) => label).join('|')}|Avail%x${AVAILABLE}`);
  if (choice === null) return;
  insertKeys(ctx, owner, type, ctx.scene.cfra, rows[choice]?.[1].split(' '));
  ctx.changed();
}

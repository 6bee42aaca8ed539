/*
 * Turns the data-blocks of the file into a graph for the diagram: collect picks the blocks to
 * show, and links finds the references among them. Both work everything out anew from what they
 * are given and store nothing. The order of TYPES sets the order of the collected list, and with
 * it columns and overlap.
 */
import type { Id, MTex, ObjectData, Scene, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';

/** The kinds of data-blocks that the diagram shows, one column each. */
export const TYPES: readonly { code: string; name: string; icon: string; colour: readonly [number, number, number] }[] =
  [
    { code: 'SC', name: 'scene', icon: 'scene', colour: [156, 160, 204] },
    { code: 'OB', name: 'object', icon: 'object', colour: [196, 160, 120] },
    { code: 'ME', name: 'mesh', icon: 'mesh', colour: [150, 184, 150] },
    { code: 'CU', name: 'curve', icon: 'curve', colour: [150, 184, 150] },
    { code: 'MB', name: 'metaball', icon: 'mball', colour: [150, 184, 150] },
    { code: 'LT', name: 'lattice', icon: 'lattice', colour: [150, 184, 150] },
    { code: 'IK', name: 'ika', icon: 'ika', colour: [150, 184, 150] },
    { code: 'LA', name: 'lamp', icon: 'lamp', colour: [212, 204, 130] },
    { code: 'CA', name: 'camera', icon: 'cameraData', colour: [160, 190, 200] },
    { code: 'MA', name: 'material', icon: 'material', colour: [204, 140, 130] },
    { code: 'TE', name: 'texture', icon: 'texture', colour: [200, 150, 180] },
    { code: 'IM', name: 'image', icon: 'imageData', colour: [176, 150, 200] },
    { code: 'WO', name: 'world', icon: 'world', colour: [130, 170, 210] },
    { code: 'IP', name: 'ipo', icon: 'ipoData', colour: [190, 190, 190] },
  ];

export interface Diagram {
  /** By code, whether this kind is shown. */
  vis: Record<string, boolean>;
  /**
   * Limits objects only; other kinds are shown whatever the layer.
   */
  layOnly: boolean;
  /**
   * Lower left corners in diagram units. Entries of hidden blocks remain, so these come back where
   * they were.
   */
  pos: Record<string, [number, number]>;
  /** What was drawn last, the topmost at the end. */
  idList: Id[];
  sel: Id[];
  /**
   * Pixels per diagram unit; 0 until the first fit.
   */
  zoom: number;
  /**
   * With y, the diagram point in the middle of the area.
   */
  x: number;
  y: number;
}

export function collect({ main, scene }: Ctx, { vis, layOnly }: Diagram): Id[] {
  const shown = (block: Id) => {
    if (!layOnly || block.code !== 'OB') return true;
    // Layers are bits: lay 6 and scene layer 4 share one, 1 and 4 do not. The object must also
    // belong to this scene.
    return ((block as SceneObject).lay & scene.lay) !== 0 && scene.bases.some(({ object }) => object === block);
  };
  return TYPES.flatMap(({ code }) => (vis[code] ? (main.list(code) as Id[]).filter(shown) : []));
}

/** What a block refers to. */
function uses(block: Id): (Id | null | undefined)[] {
  if (block.code === 'SC') {
    const { bases, world } = block as Scene;
    return [...bases.map(({ object }) => object), world];
  }
  // The cast covers several kinds, so fields may be absent, hence the empty lists below.
  const { mats, mtex, image, ipo } = block as ObjectData;
  if (block.code === 'OB') {
    const { data, parent } = block as SceneObject;
    return [data, ipo, parent, ...(mats as Id[])];
  }
  return [...((mats as Id[]) ?? []), ...((mtex as (MTex | null)[]) ?? []).map((channel) => channel?.tex), image, ipo];
}

/** The links between blocks that are all shown. */
export function links(blocks: readonly Id[]): [from: Id, to: Id][] {
  // Compares by identity. A material in two slots gives two equal links.
  const shown = new Set(blocks);
  return blocks.flatMap((from) =>
    uses(from).flatMap((to): [Id, Id][] => (to && to !== from && shown.has(to) ? [[from, to]] : [])),
  );
}

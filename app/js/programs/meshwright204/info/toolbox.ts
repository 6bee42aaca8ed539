/*
 * Builds the pages of the toolbox menu and carries out the entry that is chosen. An entry either
 * has a function of its own or describes a key press, so that a tool is reached by the same path
 * as its shortcut. The fixed lists are made once when the module loads; the add and edit parts are
 * put together at each opening, as they depend on the registered object types and the edit state.
 * Opening waits for the choice, remembers its page, then runs the function or sends the key to the
 * 3D view.
 */
import { lateKey } from '../frame/global-keys.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { primitives } from '../object/add-mesh.ts';
import { error } from '../ui/messages.ts';
import { type ToolboxItem, type ToolboxPage, toolbox } from '../ui/toolbox.ts';

const line: ToolboxItem = { separator: true };

/** A tool that is a key of the 3D window: "Ctrl Shift N". */
function key(label: string, keys: string, name?: string): ToolboxItem {
  // The last word is the key and the others are modifiers: "Ctrl Shift N" gives key N with shift
  // and ctrl set. Where the last word is not the event's name for the key, as in "PAD 1", the name
  // has to be passed, or the key would be a plain 1.
  const words = keys.split(' ');
  const ev = {
    key: name ?? words.at(-1)!.toUpperCase(),
    shift: words.includes('Shift'),
    ctrl: words.includes('Ctrl'),
    alt: words.includes('Alt'),
  };
  return { label, keys, ev };
}

const meshLabels: Record<string, string> = { uvsphere: 'UVsphere', icosphere: 'Icosphere' };

/** The mesh shapes to add. */
export const prim = (): ToolboxItem[] =>
  Object.entries(primitives).map(([kind, { name }]) => ({
    label: meshLabels[kind] ?? name,
    fn: (ctx) => addOf(ctx, 'mesh', kind),
  }));

function addOf(ctx: Ctx, type: string, kind?: string): void {
  // Looked up when the entry is chosen; a type without an add function ends in a message instead
  // of a failing call.
  const add = MW204.ObTypes[type]?.add;
  if (add) add(ctx, kind);
  else error(ctx, 'Not implemented yet');
}

const typeNames: Record<string, string> = {
  curve: 'Curve',
  surf: 'Surface',
  font: 'Text',
  mball: 'MetaBall',
  lattice: 'Lattice',
  ika: 'Ika',
};

function otherTypes(): ToolboxItem[] {
  return Object.entries(MW204.ObTypes).flatMap(([type, { add, kinds }]): ToolboxItem[] => {
    // Mesh has its own submenu from prim, and a type that cannot be added gets no entry: flatMap
    // drops the empty array.
    if (type === 'mesh' || !add) return [];
    const label = typeNames[type] ?? type;
    if (!kinds) return [{ label, fn: (ctx) => addOf(ctx, type) }];
    const items = Object.entries(kinds).map(([kind, name]) => ({
      label: name,
      fn: (ctx: Ctx) => addOf(ctx, type, kind),
    }));
    return [{ label, items }];
  });
}

const simple = (type: 'lamp' | 'camera' | 'empty', label: string): ToolboxItem => ({
  label,
  fn: (ctx) => void MW204.ObjectOps.addSimple(ctx, type),
});

const transform: ToolboxItem[] = [key('Grabber', 'G'), key('Rotate', 'R'), key('Scale', 'S')];

const selecting: ToolboxItem[] = [key('(De)Select All', 'A'), key('Border Select', 'B')];

const objectPage: ToolboxItem[] = [
  ...transform,
  line,
  key('Duplicate', 'Shift D'),
  key('Duplicate Linked', 'Alt D'),
  key('Delete', 'X'),
  {
    label: 'Parent and Track',
    items: [
      key('Make Parent', 'Ctrl P'),
      key('Clear Parent', 'Alt P'),
      line,
      key('Make Track', 'Ctrl T'),
      key('Clear Track', 'Alt T'),
    ],
  },
  {
    label: 'Clear and Apply',
    items: [
      key('Clear Location', 'Alt G'),
      key('Clear Rotation', 'Alt R'),
      key('Clear Size', 'Alt S'),
      key('Clear Origin', 'Alt O'),
      line,
      key('Apply Size/Rot', 'Ctrl A'),
      key('Apply Deform', 'Ctrl Shift A'),
    ],
  },
  line,
  key('Join Objects', 'Ctrl J'),
  key('Make Links', 'Ctrl L'),
  key('Make Single User', 'U'),
  key('Convert', 'Alt C'),
  key('Move To Layer', 'M'),
  key('Insert Key', 'I'),
];

const meshPage: ToolboxItem[] = [
  ...transform,
  key('Shear', 'Ctrl S'),
  key('Warp', 'Shift W'),
  line,
  key('Extrude', 'E'),
  key('Duplicate', 'Shift D'),
  key('Specials', 'W'),
  {
    label: 'Faces',
    items: [
      key('Make Edge/Face', 'F'),
      key('Fill', 'Shift F'),
      key('Triangles to Quads', 'Alt J'),
      key('Quads to Triangles', 'Ctrl T'),
      line,
      key('Normals Outside', 'Ctrl N'),
      key('Normals Inside', 'Ctrl Shift N'),
    ],
  },
  key('Split', 'Y'),
  key('Separate', 'P'),
  line,
  key('Select Linked', 'L'),
  key('Hide', 'H'),
  key('Reveal', 'Alt H'),
  key('Delete', 'X'),
];

const viewPage: ToolboxItem[] = [
  key('Front', 'PAD 1', 'PAD1'),
  key('Right', 'PAD 3', 'PAD3'),
  key('Top', 'PAD 7', 'PAD7'),
  key('Camera', 'PAD 0', 'PAD0'),
  key('Perspective', 'PAD 5', 'PAD5'),
  line,
  key('View All', 'Home'),
  key('View Selected', 'PAD .', 'PADPERIOD'),
  key('Center Cursor', 'C'),
  key('Local View', 'PAD /', 'PADSLASH'),
  line,
  key('Snap Menu', 'Shift S'),
  key('Solid', 'Z'),
  key('Shaded', 'Shift Z'),
];

const renderPage: ToolboxItem[] = [
  key('Render', 'F12'),
  key('Render Animation', 'Ctrl F12'),
  key('Show Rendered Image', 'F11'),
  key('Save Image', 'F3'),
  line,
  key('Play Animation', 'Alt A'),
];

export function pages(ctx: Ctx): ToolboxPage[] {
  const { obedit, editMesh } = ctx.G;
  const editing = obedit !== null;
  // Null leads to the mesh tools. An object edited without an edit mesh takes the tools of its
  // type; a type that has none gives an empty array, which still counts as true below and leaves
  // just the transform keys.
  const own = obedit && !editMesh ? (MW204.EditExtra[obedit.type]?.tools ?? []) : null;
  const tools = own ? [...transform, line, ...own.map(([label, keys]) => key(label, keys))] : meshPage;
  const edit = [...selecting, line, ...(editing ? tools : objectPage)];
  return [
    {
      title: 'ADD',
      items: [
        { label: 'Mesh', items: prim() },
        ...otherTypes(),
        line,
        simple('lamp', 'Lamp'),
        simple('camera', 'Camera'),
        simple('empty', 'Empty'),
      ],
    },
    { title: editing ? 'EDIT' : 'OBJECT', items: [key(editing ? 'Leave Edit Mode' : 'Edit Mode', 'Tab'), ...edit] },
    { title: 'VIEW', items: viewPage },
    { title: 'RENDER', items: renderPage },
  ];
}

/**
 * Compares by identity, through submenus too, so it must search the very array the menu was given:
 * prim and otherTypes make new objects on each call.
 */
const holds = (items: readonly ToolboxItem[], wanted: ToolboxItem): boolean =>
  items.some((item) => item === wanted || (item.items !== undefined && holds(item.items, wanted)));

/** Opens the toolbox at the pointer and does what is chosen, as if the pointer had never moved. */
export async function open(ctx: Ctx, area: Area): Promise<void> {
  const all = pages(ctx);
  // Copied before the wait, as the pointer moves while an entry is being chosen.
  const mouse = [...ctx.mouse] as [number, number];
  const item = await toolbox(ctx, all, ctx.G.toolboxPage);
  if (!item) return;
  ctx.G.toolboxPage = all.findIndex(({ items }) => holds(items, item));
  if (item.fn) item.fn(ctx);
  if (!item.ev) return;
  ctx.mouse = mouse;
  const [x, y] = mouse;
  // The defaults come first, so that the key and modifiers of the entry replace them.
  const event: SuiteEvent = {
    type: 'key',
    x,
    y,
    button: -1,
    shift: false,
    ctrl: false,
    alt: false,
    char: '',
    ...item.ev,
  };
  ctx.spaceOf(area);
  // A key that the 3D view does not take goes on to the global keys.
  if (!MW204.SPACES.view3d?.event?.(ctx, area, event)) lateKey(ctx, event, area);
  ctx.redrawAll();
}

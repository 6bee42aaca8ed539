/*
 * Draws the bar with the pull-down menus, the screen and scene names, the scene's counts and the
 * file name, and the preferences when the area is high enough. The header is laid out from left to
 * right, each part handing on the `x` where the next begins. Menu rows come from `menus.ts` and
 * are run by `pullDown` once one is chosen. Loading the module also puts `Info` and `Toolbox` on
 * `MW204`, where other modules reach them.
 */
import type { Mesh } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { textWidth } from '../raster/font.ts';
import { ICON } from '../raster/icons.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { openRows } from '../ui/popup-menu.ts';
import type { MenuRow } from './menus.ts';
import * as menus from './menus.ts';
import * as tools from './toolbox.ts';

async function pullDown(ctx: Ctx, rows: readonly MenuRow[], at: readonly [number, number]): Promise<void> {
  // The answer is used as an index into `rows`, so the mapped list must keep one entry for each
  // row, separators too. A separator has no `func`, and null means that nothing was chosen.
  const choice = await openRows(
    ctx,
    rows.map(({ str, key, sep }) => ({ label: str ?? '', key, separator: sep })),
    { at },
  );
  if (choice !== null) rows[choice]?.func?.();
}

const solidFaces = ({ faces }: Mesh) => faces.filter(({ v }) => v.length > 2).length;

/** How much there is in the scene; while a mesh is edited, how much of it is selected. */
export function statistics(ctx: Ctx): string {
  const { editMesh } = ctx.G;
  // An object counts if it shares at least one layer bit with the scene: 6 & 2 is 2 and counts, 4
  // & 2 is 0 and does not.
  const bases = ctx.scene.bases.filter(({ object }) => object.lay & ctx.scene.lay);
  if (editMesh) {
    const { verts, faces } = editMesh;
    const chosen = verts.filter(({ sel }) => sel).length;
    const solid = faces.filter(({ v }) => v.length > 2);
    // A face counts as selected only when all its corners are. A cube with three vertices selected
    // reads `Ve:3-8 Fa:0-6`.
    const full = solid.filter(({ v }) => v.every((at) => verts[at]!.sel)).length;
    return `Ve:${chosen}-${verts.length} Fa:${full}-${solid.length}`;
  }
  // Goes by object, so a mesh used by two visible objects is counted twice.
  const meshes = bases.flatMap(({ object }) => (object.type === 'mesh' ? [object.data as unknown as Mesh] : []));
  const count = (of: (mesh: Mesh) => number) => meshes.reduce((sum, mesh) => sum + of(mesh), 0);
  const lamps = bases.filter(({ object }) => object.type === 'lamp').length;
  const chosen = bases.filter(({ sel }) => sel).length;
  return `Ve:${count(({ verts }) => verts.length)} Fa:${count(solidFaces)} Ob:${chosen}-${bases.length} La:${lamps}`;
}

interface Named {
  prefix: string;
  name: string;
  browse(): void;
  rename(name: string): void;
  /** Missing where the last one must stay. */
  erase?: (() => void) | undefined;
}

/**
 * Answers where the next part begins, 8 pixels past the last button: icon and field take 21 + 118
 * = 139, giving 147, and the delete icon adds 21, giving 168.
 */
function browser(block: Block, x: number, kind: string, { prefix, name, browse, rename, erase }: Named): number {
  block.icon(ICON('browse'), x, 3, 21, 22, browse, `Choose or add a ${kind}`);
  block.text({
    label: `${prefix}:`,
    x: x + 21,
    y: 3,
    w: 118,
    h: 22,
    get: () => name,
    set: rename,
    maxlen: 21,
    tip: `Name of the ${kind}`,
  }).quiet = false;
  if (!erase) return x + 147;
  block.icon(ICON('unlink'), x + 139, 3, 21, 22, erase, `Delete this ${kind}`);
  return x + 168;
}

MW204.SPACES.info = {
  title: 'Info Bar',
  headerTop: true,
  create: () => ({}),
  header(ctx, _area, block, start) {
    block.quiet = true;
    block.col = COL.GREY;
    let x = start - 8;
    for (const [label, rows] of [
      ['File', menus.fileMenu],
      ['Edit', menus.editMenu],
      ['View', menus.viewMenu],
    ] as const) {
      const button = block.pull(label, x, 3, 44, 22, () => {
        // `button` is read only when the menu is pulled, after the assignment is done. The rows
        // are built then as well.
        const { x1, y2 } = button.rect;
        pullDown(ctx, rows(ctx), [x1, y2]);
      });
      x += 44;
    }
    const { main, screen, scene } = ctx;
    x = browser(block, x + 10, 'screen', {
      prefix: 'SCR',
      name: screen.name,
      browse: () => menus.browseScreens(ctx),
      rename(name) {
        // A blank entry keeps the old name. The screen itself is passed along so that its own name
        // does not count as taken.
        screen.name = menus.freeScreenName(ctx, name.trim() || screen.name, screen);
      },
      erase: main.screensUI.length > 1 ? () => menus.deleteScreen(ctx) : undefined,
    });
    x = browser(block, x, 'scene', {
      prefix: 'SCE',
      name: scene.name,
      browse: () => menus.browseScenes(ctx),
      rename(name) {
        scene.name = main.freeName('SC', name.trim() || scene.name, scene);
      },
    });
    const text = statistics(ctx);
    block.label(text, x + 2, 8, 0, 14);
    // The measured width keeps the file name clear of the counts, however long they get.
    x += textWidth('helv12', text) + 20;
    const { name } = MW204.FileOps?.splitFile(ctx.main.fileName) ?? { name: '' };
    const file = `${name || 'untitled'}${ctx.touched ? ' *' : ''}`;
    block.label(file, x, 8, 0, 14);
  },
  draw(ctx, area, r, block) {
    const { win, winy } = area;
    r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, rgb(122, 122, 122));
    // Each row needs its own height: at 40 pixels only the preferences fit, at 60 the second row
    // stands at y 8.
    if (winy < 30) return;
    const y = winy - 26;
    block.quiet = true;
    block.label('Preferences', 14, y + 4, 0, 14);
    const { prefs } = ctx;
    const switchTo = (field: keyof typeof prefs) => (on: boolean) => {
      prefs[field] = on;
    };
    block.tog({
      label: 'Tool tips',
      x: 100,
      y,
      w: 110,
      h: 20,
      get: () => prefs.tooltips,
      set: switchTo('tooltips'),
      tip: 'Buttons tell what they do',
    });
    const tip = 'Alt with the left button stands for the middle one';
    block.tog({
      label: 'Two-button mouse',
      x: 214,
      y,
      w: 130,
      h: 20,
      get: () => prefs.twoMouse,
      set: switchTo('twoMouse'),
      tip,
    });
    if (winy < 56) return;
    block.col = COL.SALMON;
    const lower = y - 26;
    block.label('This file', 14, lower + 4, 0, 14);
    const save = () => MW204.FileOps?.saveUserDefaults(ctx);
    block.but('Save defaults', 100, lower, 110, 20, save, 'New files begin as this one is now (CTRL+U)');
    const forget = () => MW204.FileOps?.forgetUserDefaults(ctx);
    // Looked up at each drawing, so the button below can be pressed only while defaults are
    // stored.
    const known = localStorage.getItem('mw204_userdef') !== null;
    block.but('Factory defaults', 214, lower, 130, 20, forget, 'New files begin as they did at first').disabled =
      !known;
    const unpack = () => MW204.FileOps?.unpackAll(ctx);
    block.but('Unpack all', 348, lower, 110, 20, unpack, 'Pictures that are packed into this file go to the disk');
  },
};

export const Info = { ...menus, statistics };
export const Toolbox = { open: tools.open, pages: tools.pages, prim: tools.prim };
MW204.Info = Info;
MW204.Toolbox = Toolbox;

declare module '../mw204.ts' {
  interface Suite {
    Info: typeof Info;
  }
}

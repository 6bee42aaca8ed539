/*
 * Builds the rows of the pull-down menus and carries out the choosing, adding and deleting of
 * screens and the choosing and adding of scenes. File rows call `MW204.FileOps`, while edit and
 * view rows play a key into the 3D window through `fakeKey`, so that menu and keyboard take the
 * same path. The browsers write their lists as one popup text in which each entry carries its
 * index, and the answer leads back into the list. The list must therefore stay in the same order
 * while the popup is open.
 */
import { viewArea } from '../edit/commands.ts';
import { cloneScreen, type Screen } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { okee } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';

export interface MenuRow {
  str?: string;
  /** The shortcut that is shown. */
  key?: string;
  func?(): unknown;
  sep?: boolean;
}
type Modifiers = Partial<Pick<SuiteEvent, 'shift' | 'ctrl' | 'alt'>>;

/**
 * One object shared by the menus, so it must not be changed for a single one.
 */
const line: MenuRow = { sep: true };

export function fileMenu(ctx: Ctx): MenuRow[] {
  // Fetched when the menu is built. While it is missing the rows still appear, but choosing one
  // that needs it does nothing.
  const files = MW204.FileOps;
  return [
    { str: 'New', key: 'Ctrl X', func: () => files?.eraseAll(ctx) },
    { str: 'Open', key: 'F1', func: () => files?.open(ctx) },
    { str: 'Reopen last', key: 'Ctrl O', func: () => files?.reopen(ctx) },
    { str: 'Append', key: 'Shift F1', func: () => files?.append(ctx) },
    line,
    { str: 'Save as', key: 'F2', func: () => files?.saveAs(ctx) },
    { str: 'Save', key: 'Ctrl W', func: () => files?.save(ctx) },
    { str: 'Save Image', key: 'F3', func: () => files?.saveImage(ctx) },
    { str: 'Save DXF', key: 'Shift F2', func: () => files?.saveDXF(ctx) },
    { str: 'Save VRML', key: 'Ctrl F2', func: () => files?.saveVRML(ctx) },
    { str: 'Save Videoscape', key: 'Alt W', func: () => files?.saveVideoscape(ctx) },
    line,
    { str: 'Quit', key: 'Q', func: () => ctx.quit() },
  ];
}

/** Rows that send the 3D window the key they show. */
const sends = (ctx: Ctx, str: string, key: string, name: string, modifiers: Modifiers = {}): MenuRow => ({
  str,
  key,
  // Runs only when the row is chosen, so the 3D window is looked for at that moment.
  func: () => fakeKey(ctx, name, modifiers),
});

export const editMenu = (ctx: Ctx): MenuRow[] => [
  sends(ctx, '(De)Select All', 'a', 'A'),
  sends(ctx, 'Borderselect', 'b', 'B'),
  line,
  sends(ctx, 'Add', 'Space', 'SPACE'),
  sends(ctx, 'Copy', 'Shift D', 'D', { shift: true }),
  sends(ctx, 'Delete', 'x', 'X'),
  line,
  sends(ctx, 'Edit Mode', 'Tab', 'TAB'),
  sends(ctx, 'Grabber', 'G', 'G'),
  sends(ctx, 'Rotate', 'R', 'R'),
  sends(ctx, 'Scale', 'S', 'S'),
];

export const viewMenu = (ctx: Ctx): MenuRow[] => [
  sends(ctx, 'Front', 'NumPad 1', 'PAD1'),
  sends(ctx, 'Right', 'NumPad 3', 'PAD3'),
  sends(ctx, 'Top', 'NumPad 7', 'PAD7'),
  sends(ctx, 'Camera', 'NumPad 0', 'PAD0'),
  line,
  sends(ctx, 'Zoom in', 'NumPad +', 'PADPLUS'),
  sends(ctx, 'Zoom out', 'NumPad -', 'PADMINUS'),
  line,
  sends(ctx, 'Center', 'c', 'C'),
  sends(ctx, 'ViewAll', 'Home', 'HOME'),
];

/** Does what a key would do with the pointer in the middle of the 3D window. */
export function fakeKey(ctx: Ctx, key: string, modifiers: Modifiers = {}): void {
  const area = viewArea(ctx);
  // Without a 3D window the row has no effect.
  if (!area) return;
  const x = Math.round((area.win.x1 + area.win.x2) / 2);
  const y = Math.round((area.win.y1 + area.win.y2) / 2);
  // Only names of one letter have a typed character: `D` gives `d`, even with Shift, and `PAD1`
  // gives an empty one.
  const char = key.length === 1 ? key.toLowerCase() : '';
  // The event alone is not enough, since a tool started by a key may take its starting place from
  // `ctx.mouse`.
  ctx.mouse = [x, y];
  const event: SuiteEvent = { type: 'key', x, y, button: -1, shift: false, ctrl: false, alt: false, key, char };
  ctx.spaceOf(area);
  // The modifiers are spread last, so that they replace the false ones of the event.
  MW204.SPACES.view3d?.event?.(ctx, area, { ...event, ...modifiers });
  ctx.redrawAll();
}

/** No file has as many screens or scenes. */
const ADD_NEW = 32767;

/**
 * The number after `%x` is what the popup answers: the third entry, named Top, becomes `Top%x2`.
 */
const nameRows = (list: readonly { name: string }[]) => list.map(({ name }, at) => `${name}%x${at}`);

export async function browseScreens(ctx: Ctx): Promise<void> {
  const { main, screen, raster } = ctx;
  const screens = main.screensUI;
  const menu = ['SCREEN %t', ...nameRows(screens), `ADD NEW %x${ADD_NEW}`].join('|');
  const choice = await popupMenu(ctx, menu, { currentValue: screens.indexOf(screen) });
  if (choice === null) return;
  if (choice !== ADD_NEW) {
    // An answer that is no index of the list is ignored.
    if (screens[choice]) ctx.setScreen(screens[choice]);
    return;
  }
  const made = cloneScreen(screen, raster.w, raster.h);
  // Named without `own`, so the current screen's name counts as taken and the copy gets a number:
  // `Main` leads to `Main.001` if that is free.
  made.name = freeScreenName(ctx, screen.name);
  screens.push(made);
  ctx.setScreen(made);
}

/** The name itself, or its stem with the first free number; `own` may keep the name it has. */
export function freeScreenName(ctx: Ctx, wanted: string, own?: Screen): string {
  // `own` is told apart by identity, not by name, so another screen with the same name still
  // blocks it.
  const taken = new Set(ctx.main.screensUI.flatMap((screen) => (screen === own ? [] : [screen.name])));
  // An old number is dropped before counting. If `Top`, `Top.001` and `Top.002` exist, asking for
  // `Top.002` gives `Top.003`, not `Top.002.001`.
  const stem = wanted.replace(/\.\d+$/, '');
  let name = wanted;
  for (let number = 1; taken.has(name); number++) name = `${stem}.${String(number).padStart(3, '0')}`;
  return name;
}

/** The last screen stays. */
export async function deleteScreen(ctx: Ctx): Promise<void> {
  const { main, screen } = ctx;
  // The count is tested first, so the question is not even asked for the last screen.
  if (main.screensUI.length < 2 || !(await okee(ctx, 'Delete current screen'))) return;
  // The place must be read before the screen is taken out. Deleting number 2 leads to number 1;
  // deleting number 0 leads to the one that moves up into its place.
  const at = main.screensUI.indexOf(screen);
  main.screensUI = main.screensUI.filter((other) => other !== screen);
  ctx.setScreen(main.screensUI[Math.max(0, at - 1)]!);
  ctx.changed();
}

export async function addSceneMenu(ctx: Ctx): Promise<void> {
  const kind = await popupMenu(ctx, 'Add scene%t|Empty%x0|Link Objects%x1|Link ObData%x2|Full Copy%x3');
  // The chosen value, 0 to 3, is handed on as the kind of copy; null or a negative answer adds
  // nothing.
  if (kind !== null && kind >= 0) MW204.SceneOps.addScene(ctx, kind);
}

export async function browseScenes(ctx: Ctx): Promise<void> {
  const scenes = ctx.main.list('SC');
  const menu = ['SCENE %t', ...nameRows(scenes), `ADD NEW %x${ADD_NEW}`].join('|');
  const choice = await popupMenu(ctx, menu, { currentValue: scenes.indexOf(ctx.scene) });
  // Tested before the index, because adding leads to a second menu that asks for the kind.
  if (choice === ADD_NEW) await addSceneMenu(ctx);
  else if (choice !== null && scenes[choice]) MW204.SceneOps.setScene(ctx, scenes[choice]);
}

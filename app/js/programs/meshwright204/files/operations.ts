/*
 * Carries out the user's file commands: opening, appending, saving and exporting. Most of them
 * start the file browser and do their work in its onOk, so the work runs later than the command
 * and on the path that was chosen. Opening puts a whole new Main in the place of the old one,
 * while a Videoscape mesh and appended blocks join the scene that is there. The Main's fileName
 * and fileText hold which file is open and what it contained, and both loading and saving must set
 * them together.
 */
import { whereIs } from '../data/data.ts';
import { fillMesh, newMesh } from '../data/defaults.ts';
import type { ObjectData, SceneObject } from '../data/types.ts';
import { losesShapes } from '../edit/mode.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { addObject } from '../object/duplicate.ts';
import { error, okee } from '../ui/messages.ts';
import { appendBlocks } from './append.ts';
import { keepVFS, openFile, readVFS, writePath } from './disk.ts';
import { exporters, parseVideoscape } from './exporters.ts';
import { MAGIC, parse, serialize } from './format.ts';
import { type Folder, partsToPath, sceneFolder, splitFile } from './paths.ts';
import { deserialize } from './revive.ts';
import { saveAt, saveUnder } from './save-under.ts';

const SCENES = /\.mwb$/i;
const LAST = 'mw204_last';

/**
 * A full or forbidden localStorage throws, which must not turn a load or save that has succeeded
 * into a failure.
 */
const rememberFile = (path: string) => {
  try {
    localStorage.setItem(LAST, path);
  } catch {
    // Then the next start does not know it.
  }
};

/** Asks before changes would be lost. */
const mayDrop = async (ctx: Ctx): Promise<boolean> => !ctx.losesWork() || okee(ctx, 'Forget the changes');

export async function eraseAll(ctx: Ctx): Promise<void> {
  if (await okee(ctx, 'ERASE ALL')) ctx.setMain(ctx.firstFile());
}

/** Opens a scene file, or adds a Videoscape mesh to the scene. */
export function loadPath(ctx: Ctx, path: string): boolean {
  // The present scene stays untouched until the text has proved readable, so a failed load loses
  // nothing.
  const { dir, name } = splitFile(path);
  const file = readVFS(dir, name);
  if (!file || file.children) {
    error(ctx, "Can't find file");
    return false;
  }
  const { w, h } = ctx.raster;
  const main = deserialize(file.content, w, h);
  if (main) {
    // The path is put together again from its parts, so that one file has one spelling: `c:/a.mwb`
    // becomes `C:\a.mwb`. keepLost compares paths as plain strings and counts on that.
    main.fileName = partsToPath(dir) + name;
    main.fileText = file.content ?? null;
    ctx.setMain(main);
    rememberFile(main.fileName);
    return true;
  }
  if (importVideoscape(ctx, file.content, name)) return true;
  error(ctx, `Not a Meshwright file: ${name}`);
  return false;
}

function importVideoscape(ctx: Ctx, content: unknown, fileName: string): SceneObject | null {
  const parsed = parseVideoscape(content);
  if (!parsed) return null;
  MW204.Edit.exit(ctx);
  // `cube.obj` gives `cube`; a name that is nothing but an ending, as `.obj`, leaves an empty text
  // and so becomes `Mesh`.
  const name = fileName.replace(/\.[^.]*$/, '') || 'Mesh';
  const mesh = fillMesh(newMesh(ctx.main, name), parsed.points, parsed.faces);
  const object = addObject(ctx, 'mesh', name, mesh as unknown as ObjectData);
  object.loc = [0, 0, 0];
  whereIs(object);
  MW204.Buts.activeChanged(ctx);
  ctx.changed();
  return object;
}

/** Opens a file that was chosen, unless changes would be lost that the user wants to keep. */
export async function openPath(ctx: Ctx, path: string): Promise<void> {
  const { dir, name } = splitFile(path);
  // A file that is not there gives undefined here, asks nothing, and gets its error message from
  // loadPath.
  const isScene = readVFS(dir, name)?.content?.startsWith(MAGIC); // Whatever its name: a mesh only joins the scene.
  if (!isScene || (await mayDrop(ctx))) loadPath(ctx, path);
}

export function open(ctx: Ctx): void {
  MW204.FileSpace?.start(ctx, {
    mode: 'load',
    title: 'LOAD FILE',
    filter: /\.(mwb|obj|vid)$/i,
    dir: sceneFolder(ctx),
    onOk: (path) => void openPath(ctx, path),
  });
}

export async function reopen(ctx: Ctx): Promise<void> {
  // The open file comes first; the remembered path serves only when the scene has no file name.
  const path = ctx.main.fileName || localStorage.getItem(LAST);
  if (!path) error(ctx, 'No file was opened yet');
  else if (await mayDrop(ctx)) loadPath(ctx, path);
}

export function append(ctx: Ctx): void {
  MW204.FileSpace?.start(ctx, {
    mode: 'append',
    title: 'APPEND',
    filter: SCENES,
    dir: sceneFolder(ctx),
    onOk(path, blocks = []) {
      MW204.Edit.exit(ctx);
      const count = appendBlocks(ctx, path, blocks);
      if (count === 0) error(ctx, `Nothing to append in ${splitFile(path).name}`);
      MW204.Buts.activeChanged(ctx);
      ctx.changed();
    },
  });
}

/** The names of the scenes of a file that had something in them, of which nothing is left. */
function lostScenes(ctx: Ctx, before: string): string[] {
  const document = parse(before);
  // Scenes are matched by uid, so a renamed one is not lost, but one whose bases were all removed
  // is. If the file holds scene 3 with two bases and scene 9 with none, and scene 3 is now empty,
  // the result is the name of scene 3 alone.
  const left = new Set(ctx.main.list('SC').flatMap(({ uid, bases }) => (bases.length > 0 ? [uid] : [])));
  const scenes = (document?.ids.SC ?? []) as { uid: number; name: string; bases?: unknown[] }[];
  return scenes.filter(({ uid, bases }) => bases?.length && !left.has(uid)).map(({ name }) => name);
}

/** A save that would take the last copy of a scene along leaves the old file under a name of its own, and tells it. */
function keepLost(ctx: Ctx, path: string): boolean | string {
  // Gives true when there is nothing to keep, a message when the old file was kept, and false when
  // that failed, which stops the save. Only the scene's own file is looked at, since the uids of
  // another file say nothing about this Main.
  const { dir, name } = splitFile(path);
  const before = readVFS(dir, name)?.content;
  const [lost] = before && path === ctx.main.fileName ? lostScenes(ctx, before) : [];
  if (!before || !lost) return true;
  // With a lost scene `Hall`, `a.mwb` is kept as `a with Hall.mwb`, and `a` as `a with Hall`. One
  // copy holds all lost scenes, though only the first gives its name.
  const kept = keepVFS(dir, name.replace(/(\.[^.]*)?$/, ` with ${lost}$1`), before);
  if (!kept) error(ctx, `No room to keep the deleted scene ${lost}`);
  return kept && `What was deleted is in ${kept}`;
}

function writeScene(ctx: Ctx, path: string): boolean | string {
  const text = serialize(ctx);
  // The old content has to be copied before writePath replaces it. The fields of the Main and
  // `touched` change only after the write succeeded, so a refused save still counts as unsaved
  // work.
  const kept = keepLost(ctx, path);
  if (!kept || !writePath(ctx, path, text)) return false;
  ctx.main.fileName = path;
  ctx.main.fileText = text;
  ctx.touched = false;
  rememberFile(path);
  return kept;
}

export async function saveAs(ctx: Ctx): Promise<void> {
  if (losesShapes(ctx) && !(await okee(ctx, 'Lose the other shapes'))) return;
  MW204.FileSpace?.start(ctx, {
    mode: 'save',
    title: 'SAVE FILE',
    filter: SCENES,
    file: splitFile(ctx.main.fileName).name || 'untitled.mwb',
    dir: sceneFolder(ctx),
    // ownFile is worked out when the user has chosen, not when the browser opens.
    onOk: (chosen) => void saveUnder(ctx, chosen, '.mwb', (path) => writeScene(ctx, path), ownFile(ctx)),
  });
}

export async function save(ctx: Ctx): Promise<void> {
  const { fileName } = ctx.main;
  // saveAs asks about the shapes itself, so this way the question comes once.
  if (!fileName) await saveAs(ctx);
  else if (!losesShapes(ctx) || (await okee(ctx, 'Lose the other shapes')))
    await saveAt(ctx, fileName, (path) => writeScene(ctx, path), ownFile(ctx));
}

const ownFile = ({ main }: Ctx): string => openFile(main.fileName, main.fileText);

/** Writes the scene in the words of another program. */
export function exportText(ctx: Ctx, kind: string, title: string, extension: string): void {
  MW204.Edit.store(ctx, false);
  // The text is made before the browser opens, so what changes in the scene while it is open does
  // not reach the file. An unknown kind ends in the same message as an empty result.
  const text = exporters[kind]?.(ctx);
  if (!text) {
    error(ctx, 'Nothing to export');
    return;
  }
  // `house.mwb` with `.dxf` is offered as `house.dxf`. The extension must begin with a dot,
  // because the backslash in the filter below escapes its first character.
  const name = splitFile(ctx.main.fileName).name.replace(SCENES, '') || 'untitled';
  MW204.FileSpace?.start(ctx, {
    mode: 'save',
    title,
    filter: new RegExp(`\\${extension}$`, 'i'),
    file: name + extension,
    dir: sceneFolder(ctx) as Folder,
    onOk: (chosen) => void saveUnder(ctx, chosen, extension, (path) => writePath(ctx, path, text)),
  });
}
export const saveDXF = (ctx: Ctx): void => exportText(ctx, 'dxf', 'SAVE DXF', '.dxf');
export const saveVRML = (ctx: Ctx): void => exportText(ctx, 'vrml', 'SAVE VRML', '.wrl');
export const saveVideoscape = (ctx: Ctx): void => exportText(ctx, 'videoscape', 'SAVE VIDEOSCAPE', '.obj');

/** This file is what the suite begins with from now on. */
export async function saveUserDefaults(ctx: Ctx): Promise<void> {
  if (!(await okee(ctx, 'SAVE USER DEFAULTS'))) return;
  try {
    // serialize stores the mesh being edited first, so the defaults hold it as it is now.
    localStorage.setItem('mw204_userdef', serialize(ctx));
    localStorage.setItem('mw204_prefs', JSON.stringify(ctx.prefs));
  } catch {
    error(ctx, "Can't write ~/.MW.mwb");
  }
}

/** New files begin with the suite's own scene again; the open one stays. */
export async function forgetUserDefaults(ctx: Ctx): Promise<void> {
  if (!(await okee(ctx, 'FORGET USER DEFAULTS'))) return;
  // Only the stored scene goes; the preferences under `mw204_prefs` stay.
  localStorage.removeItem('mw204_userdef');
  ctx.redrawAll();
}

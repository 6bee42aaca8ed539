import type { Text } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { error } from '../ui/messages.ts';
import type { TextSpace } from './space.ts';

const HOME = ['My Computer', 'C:', 'My Documents'];

/** What the files of texts held when they were last read or written here. */
const known = new WeakMap<Text, string>();

/** The browser may have stood in the text window itself: the text goes to the first one there is. */
function show(ctx: Ctx, area: Area, text: Text): void {
  const target = ctx.screen.areas.find(({ type }) => type === 'text') ?? area;
  const space = (target.spaces.text ??= MW204.SPACES.text!.create(ctx)) as TextSpace;
  Object.assign(space, { text, top: 0, left: 0 });
  ctx.redrawAll();
}

export function newText(ctx: Ctx, area: Area): void {
  const space = area.space as TextSpace;
  Object.assign(space, { text: MW204.Data.newText(ctx.main, 'Text'), top: 0, left: 0 });
  ctx.changed();
}

export function openText(ctx: Ctx, area: Area): void {
  const onOk = (path: string) => {
    const { dir, name } = MW204.FileOps!.splitFile(path);
    const content = MW204.FileOps!.readVFS(dir, name)?.content;
    if (typeof content !== 'string') {
      error(ctx, "Can't read file");
      return;
    }
    const text = MW204.Data.newText(ctx.main, name);
    text.lines = content.replaceAll('\r\n', '\n').split('\n');
    text.filename = path;
    known.set(text, content);
    show(ctx, area, text);
  };
  MW204.FileSpace?.start(ctx, { title: 'LOAD TEXT FILE', mode: 'load', dir: [...HOME], onOk });
}

function write(ctx: Ctx, text: Text, path: string): boolean {
  const content = text.lines.join('\r\n');
  const kept = MW204.FileOps?.writePath(ctx, path, content) ?? false;
  if (kept) {
    text.filename = path;
    known.set(text, content);
  }
  ctx.redrawAll();
  return kept;
}

/** A text that came from a file goes back there, unless another place is asked for. */
export function saveText(ctx: Ctx, area: Area, saveAs = false): void {
  const { text } = area.space as TextSpace;
  const { FileOps } = MW204;
  if (!text || !FileOps) return;
  const open = text.filename && FileOps.openFile(text.filename, known.get(text));
  const put = (path: string) => write(ctx, text, path);
  if (text.filename && !saveAs) {
    void FileOps.saveAt(ctx, text.filename, put, open);
    return;
  }
  const file = /\.(py|txt)$/i.test(text.name) ? text.name : `${text.name}.txt`;
  const onOk = (chosen: string) => void FileOps.saveUnder(ctx, chosen, '.txt', put, open);
  MW204.FileSpace?.start(ctx, { title: 'SAVE TEXT FILE', mode: 'save', dir: [...HOME], file, onOk });
}

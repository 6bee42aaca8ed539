import type { Text } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { error, notice } from '../ui/messages.ts';
import type { TextSpace } from './space.ts';

const HOME = ['My Computer', 'C:', 'My Documents'];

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
    show(ctx, area, text);
  };
  MW204.FileSpace?.start(ctx, { title: 'LOAD TEXT FILE', mode: 'load', dir: [...HOME], onOk });
}

function write(ctx: Ctx, text: Text, path: string): boolean {
  const kept = MW204.FileOps?.writePath(ctx, path, text.lines.join('\r\n')) ?? false;
  if (kept) text.filename = path;
  ctx.redrawAll();
  return kept;
}

/** A text that came from a file goes back there, unless another place is asked for. */
export function saveText(ctx: Ctx, area: Area, saveAs = false): void {
  const { text } = area.space as TextSpace;
  if (!text) return;
  if (text.filename && !saveAs) {
    if (write(ctx, text, text.filename)) notice(ctx, `Saved ${MW204.FileOps!.splitFile(text.filename).name}`);
    return;
  }
  const file = /\.(py|txt)$/i.test(text.name) ? text.name : `${text.name}.txt`;
  const onOk = (chosen: string) =>
    void MW204.FileOps?.saveUnder(ctx, chosen, '.txt', (path) => write(ctx, text, path), text.filename);
  MW204.FileSpace?.start(ctx, { title: 'SAVE TEXT FILE', mode: 'save', dir: [...HOME], file, onOk });
}

import { createSurface } from '#lib/canvas.ts';
import { loadPicture } from '#lib/load-picture.ts';
import { copyText } from '#shell/desktop/text-menu.ts';
import { iconForName } from '#shell/files/kinds.ts';
import type { AppClipboardViewer, ClipboardState } from './clipboard-viewer.ts';

/** A clip file holds the text itself, a picture's address, or the names of files below this line. */
const filesHeading = '[CF_HDROP]';

export function writeClip({ type, text, bitmapCanvas }: ClipboardState): string {
  if (type === 'bitmap' && bitmapCanvas) return bitmapCanvas.toDataURL('image/png');
  return type === 'files' ? `${filesHeading}\n${text}` : text;
}

/** Makes what a clip file holds the contents of the clipboard; rejects what is no picture. */
export async function readClip(content: string, source: string, app: AppClipboardViewer): Promise<void> {
  if (content.startsWith('data:image/')) {
    const picture = await loadPicture(content);
    const { canvas, context } = createSurface(picture.naturalWidth, picture.naturalHeight);
    context.drawImage(picture, 0, 0);
    app.setBitmap(canvas, source);
  } else if (content.startsWith(`${filesHeading}\n`)) {
    const paths = content.split('\n').slice(1).filter(Boolean);
    app.setFiles(
      paths.map((path) => ({ path, icon: iconForName(path) })),
      source,
    );
  } else {
    copyText(content, source); // It can be pasted now.
    app.setText(content, source);
  }
}

/** What lies on a new disk under this name, for machines whose disk has lost it. */
export const secretClip = {
  name: 'SECRET_CLIP.CLP',
  text: [
    '--- ДАМП БУФЕРА ОБМЕНА: SECRET_CLIP.CLP ---',
    'Пароль к архивам клуба: kotleta98',
    'Узел Moonwick BBS, ночью с 0 до 6: 555-03-47',
    'Host Clock в BIOS: 100 MHz, вентилятор обязателен',
  ].join('\n'),
};

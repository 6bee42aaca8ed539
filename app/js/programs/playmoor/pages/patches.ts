/*
 * Lists the patches, each in a row with its own copy button and its own line for the result.
 * Copying makes an archive with a readme inside and puts it into the downloads folder. The
 * introduction is the third line of an article.
 */
import { make } from '#shell/controls/make.ts';
import { archiveNode } from '#shell/files/archive.ts';
import { paths, vfs } from '#shell/files.ts';
import { textOf } from '../articles.ts';
import { type PatchNote, patches } from '../editorial.ts';
import { button, heading, paragraphs } from '../parts.ts';
import { say } from '../say.ts';

/**
 * The underline is as long as the name: a game of four letters gets "====".
 */
const readme = ({ game, lines }: PatchNote) =>
  `${game}\n${'='.repeat(game.length)}\n\n${lines.map((line) => `- ${line}`).join('\n')}\n\nСкопируйте в папку игры и согласитесь на замену.\n`;

/** Copies a patch to where everything from outside lies. */
function copy(patch: PatchNote, told: HTMLElement): void {
  const node = archiveNode(patch.file, [{ name: 'ПРОЧТИ.TXT', content: readme(patch), date: '01.09.98 00:00' }]);
  // The name that comes back is the one shown; an empty or missing one is told as a full drive.
  const name = vfs.keepFile(paths.downloads, patch.file, node);
  told.textContent = name
    ? say(`Лежит в C:\\My Documents\\Downloads: ${name}`, `It is in C:\\My Documents\\Downloads: ${name}`)
    : say('Не влезла: на диске C: нет места', 'It does not fit: drive C: is full');
}

export function patchesPage(): Node {
  const rows = patches.map((patch) => {
    const told = make('span', 'pm-told');
    return make(
      'div',
      'pm-row',
      make('b', '', patch.game),
      make('span', 'pm-size', patch.size),
      make('ul', '', ...patch.lines.map((line) => make('li', '', line))),
      make(
        'div',
        'pm-buttons',
        button(say('Скопировать', 'Copy'), () => copy(patch, told)),
        told,
      ),
    );
  });
  return make(
    'div',
    '',
    heading(say('Заплатки', 'Patches')),
    paragraphs(textOf('ПРО ЗАПЛАТКИ.TXT').split('\n').slice(2, 3).join('\n')),
    ...rows,
  );
}

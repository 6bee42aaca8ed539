import { askToSave } from './dialogs.ts';
import { type FilePath, vfs } from './files.ts';
import { addTexts, t } from './texts.ts';

addTexts({
  'document.overtaken': [
    'Файл «{0}» изменили с тех пор, как он был открыт в этом окне. Заменить его?',
    'The file "{0}" has been changed since it was opened in this window. Replace it?',
  ],
  'document.replace': ['Заменить', 'Replace'],
});

/** A file as it was last read or written here. It may be open elsewhere: whoever saves last would undo the other's work. */
export class KnownFile {
  readonly path: FilePath;
  readonly name: string;
  private readonly content: string | null;

  constructor(path: FilePath, name: string, content = vfs.readFile(path, name)) {
    this.path = [...path];
    this.name = name;
    this.content = content;
  }

  get isOvertaken(): boolean {
    const file = vfs.resolvePath([...this.path, this.name]);
    if (file?.content === undefined) return file?.largeContent !== undefined; // It is still on its way.
    return file.content !== this.content;
  }
}

interface Answers {
  program: string;
  parent: string | null;
  saveAs(): void;
  replace(): void;
  cancel(): void;
}

/** Before a file that was overtaken is written over. */
export function askToReplace(name: string, { program, parent, saveAs, replace, cancel }: Answers): void {
  askToSave({
    title: program,
    message: t('document.overtaken', name),
    parent,
    // A hasty Enter must not cost what the other one wrote.
    words: [t('menu.saveAs'), t('document.replace'), t('btn.cancel')],
    save: saveAs,
    discard: replace,
    cancel,
  });
}

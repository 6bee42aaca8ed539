// The word processor: fonts, paragraphs, ruler, tables and pictures, letters and other documents in files.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppQuilldesk } from './quilldesk.ts';

export function register(): void {
  const appQuilldesk = new AppQuilldesk();
  window.appQuilldesk = appQuilldesk;
  addIcons({ quilldesk: icon });
  registerProgram({
    id: 'quilldesk',
    title: 'quilldesk.title',
    purpose: ['Письма и документы', 'Letters and documents'],
    icon: 'quilldesk',
    menu: 'accessories',
    file: 'QUILLDESK.EXE',
    commands: ['quilldesk'],
    open: () => appQuilldesk.open(),
    openFile: ({ path, key }) => appQuilldesk.open(key, path),
  });
}

/*
 * Builds the two bars above the page: one for files, clipboard and undo, the other for the looks
 * of the text. A click goes straight to the editor or its page, and nothing about the document is
 * kept here. What a bar shows is read from the page when it is refreshed, so the window has to
 * call refresh after changes of text or selection.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { createToolbar, type ToolButton, type Toolbar } from '#shell/controls/create-toolbar.ts';
import { make, setTip } from '#shell/controls/make.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { colourItems } from './menus.ts';
import type { Page, PageCommand } from './page.ts';
import { fonts, sizes } from './tables.ts';
import type { QuilldeskWindow } from './window.ts';

/** "Open..." without its points. */
const tip = (key: string) => () => t(key).replace(/\.+$/, '');
/**
 * One object serves every gap in both bars, so it must not be changed.
 */
const separator: ToolButton = { separator: true };

/**
 * Runs inside the constructor of the window, after the page exists but before the document does.
 * That is why saving reads editor.document at the click, while startAnew, openOther, print and
 * find are fields set before the constructor body and can be handed over directly.
 */
export function createTools(editor: QuilldeskWindow, life: Lifetime): Toolbar {
  const { page } = editor;
  // A function and not a value, because the selection changes after the buttons are made.
  const nothing = () => !page.hasSelection;
  const buttons: ToolButton[] = [
    { icon: 'tool-new', tooltip: tip('menu.new'), action: editor.startAnew },
    { icon: 'tool-open', tooltip: tip('menu.open'), action: editor.openOther },
    { icon: 'tool-save', tooltip: tip('menu.save'), action: () => editor.document.save() },
    separator,
    { icon: 'tool-print', tooltip: tip('menu.print'), action: editor.print },
    { icon: 'tool-find', tooltip: tip('quilldesk.find'), action: editor.find },
    separator,
    { icon: 'tool-cut', tooltip: tip('menu.cut'), disabled: nothing, action: () => page.run('cut') },
    { icon: 'tool-copy', tooltip: tip('menu.copy'), disabled: nothing, action: () => page.run('copy') },
    { icon: 'tool-paste', tooltip: tip('menu.paste'), action: () => page.paste() },
    separator,
    { icon: 'tool-undo', tooltip: tip('menu.undo'), disabled: () => !page.canUndo, action: () => page.undo() },
    { icon: 'tool-redo', tooltip: tip('menu.redo'), disabled: () => !page.canRedo, action: () => page.redo() },
  ];
  return createToolbar({ buttons }, life);
}

/** Font and size in fields, the other looks as buttons that are held down where they apply. */
export function createFormatBar(page: Page, life: Lifetime): Pick<Toolbar, 'element' | 'refresh'> {
  const font = createSelect({ items: fonts, width: 140, onChange: (name) => page.setFont(name) }, life);
  // The field works with strings, so sizes are turned into text here and back into numbers for the
  // page.
  const size = createSelect(
    { items: sizes.map(String), width: 48, onChange: (points) => page.setSize(Number(points)) },
    life,
  );
  showInLanguage(life, () => {
    setTip(font.element, t('quilldesk.font'));
    setTip(size.element, t('quilldesk.size'));
  });
  // The same command decides whether the button is held down and what a click does. Icon and text
  // key are separate because they differ for some buttons, as 'align-left' and 'left' do.
  const button = (icon: string, name: string, command: PageCommand): ToolButton => ({
    icon: `tool-${icon}`,
    tooltip: tip(`quilldesk.${name}`),
    pressed: () => page.isOn(command),
    action: () => page.run(command),
  });
  const looks = createToolbar(
    {
      buttons: [
        button('bold', 'bold', 'bold'),
        button('italic', 'italic', 'italic'),
        button('underline', 'underline', 'underline'),
        { icon: 'tool-text-colour', tooltip: tip('quilldesk.colour'), menu: () => colourItems(page) },
        separator,
        button('align-left', 'left', 'justifyLeft'),
        button('align-center', 'center', 'justifyCenter'),
        button('align-right', 'right', 'justifyRight'),
        separator,
        button('bullets', 'bullets', 'insertUnorderedList'),
      ],
    },
    life,
  );
  return {
    element: make('div', 'toolbar quilldesk-format', font.element, size.element, looks.element),
    refresh() {
      // The look is taken once, so font and size describe the same moment.
      const { look } = page;
      font.value = look.font; // A font or size that is not in the list leaves the field empty.
      size.value = String(look.size);
      looks.refresh();
    },
  };
}

/*
 * Shows the sections of facts.ts in a window, with a tree on the left and a table of the chosen
 * section on the right, and can save them all as one text file. Choosing in the tree, refreshing
 * and changing the language all end in the same function, which asks the section for its rows
 * again. The key of the chosen section is what lasts between these calls.
 */
import './sys-tools.css';
import { ownValue } from '#lib/records.ts';
import { createTree, type TreeNode } from '#shell/controls/create-tree.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { paths, vfs } from '#shell/files.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { focusFirst } from '#shell/windows/focus.ts';
import { winManager } from '#shell/windows.ts';
import { type Section, sections } from './facts.ts';

const id = 'app_factsheet';
/**
 * An unknown key falls back to the summary, so the table has something to show.
 */
const sectionOf = (key: string): Section => ownValue(sections, key) ?? (sections.summary as Section);

/**
 * Builds the tree by calling itself with each section's key. Undefined picks the sections without
 * a parent; a section that no other names as its parent gets an empty list, which ends the
 * descent. A "within" that matches no key would keep a section out of the tree, though not out of
 * the saved text.
 */
function nodesWithin(parent: string | undefined): TreeNode<string>[] {
  return Object.entries(sections)
    .filter(([, { within }]) => within === parent)
    .map(([value, { title, icon }]) => ({
      value,
      icon,
      label: inLanguage(title),
      open: true,
      children: nodesWithin(value),
    }));
}

export function openFactsheet(): void {
  const { element, body, life } = winManager.createWindow({
    id,
    title: t('sysTools.factsheet'),
    icon: 'factsheet',
    width: 620,
    height: 380,
    minWidth: 380,
    minHeight: 220,
  });
  // The id is fixed, so a body with content means the window is already open and must not be
  // filled twice.
  if (body.firstChild) return;
  let chosen = 'summary';
  const table = make('div', 'factsheet-table sunken');
  const status = make('span', 'status-pane');
  // Called without a key, as by F5, it repeats the current section with fresh values.
  const show = (key = chosen) => {
    chosen = key;
    const rows = sectionOf(key).rows();
    table.replaceChildren(
      ...rows.map(([label, value]) => make('div', '', make('b', '', label), make('span', '', value))),
    );
    table.scrollTop = 0;
    status.textContent = inLanguage(sectionOf(key).title);
  };
  const tree = createTree<string>({ roots: () => nodesWithin(undefined), onChoose: show }, life);
  const menu = menuBar(
    {
      shortcuts: true,
      menus: () => [
        {
          label: t('menu.file'),
          items: [
            { label: t('menu.saveAs'), shortcut: 'Ctrl+S', action: save },
            { separator: true },
            { label: t('menu.exit'), action: () => winManager.closeWindow(id) },
          ],
        },
        { label: t('menu.view'), items: [{ label: t('menu.refresh'), shortcut: 'F5', action: () => show() }] },
        {
          label: t('menu.tools'),
          items: [
            { label: t('sysTools.prismkit'), action: () => window.appSysTools?.openPrismDiag?.() },
            {
              label: inLanguage(['Свойства системы', 'System Properties']),
              action: () => window.appCPanel?.openSystemProperties?.(),
            },
          ],
        },
      ],
    },
    life,
  );
  body.append(
    make(
      'div',
      'factsheet',
      menu.element,
      make('div', 'factsheet-panes', tree.element, table),
      make('div', 'status-bar', status),
    ),
  );
  // The tree needs its nodes in the new language before the choice is put back on them. The table
  // is then filled again, because its labels are translated as the rows are made.
  showInLanguage(life, () => {
    winManager.setTitle(id, t('sysTools.factsheet'));
    tree.refresh();
    tree.choose(chosen);
    show();
  });
  focusFirst(element);
}

/** Everything as one text. */
function save(): void {
  // The text is put together before the dialog opens, so the file holds the state at the moment of
  // the command and not at that of the confirmation. An empty line ends each section.
  const text = Object.values(sections).flatMap(({ title, rows }) => [
    `[${inLanguage(title)}]`,
    ...rows().map(([label, value]) => `${label}: ${value}`),
    '',
  ]);
  fileDialog.show({
    mode: 'save',
    path: paths.documents,
    fileName: 'FACTS.TXT',
    filters: [{ label: inLanguage(['Текстовые документы', 'Text Documents']), exts: ['txt'] }],
    onOk: (path, name) => void vfs.writeFile(path, name, text.join('\r\n')),
  });
}

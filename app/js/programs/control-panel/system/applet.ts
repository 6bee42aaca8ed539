/*
 * Shows the system property sheet with three pages: general facts, a device tree and performance
 * figures. The facts come from the machine, registry and window modules and are only displayed;
 * nothing here writes them back, so the sheet has no apply step. Each page is built by its own
 * function, and only the device page keeps state, namely which tree values are devices. That state
 * decides whether the properties button works and whether opening a row brings up the device
 * dialog.
 */
import './system.css';
import { escape } from '#lib/escape.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { createTree, type TreeNode } from '#shell/controls/create-tree.ts';
import { group, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { board } from '#shell/firmware/machine.ts';
import { deviceClasses, memoryMegabytes, processorName } from '#shell/machine-facts.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { loadRegistry, registryKeyAt, registryRoot } from '#shell/registry.ts';
import { addTexts, inLanguage, type TextPair, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';

addTexts({
  'system.title': ['Свойства: Система', 'System Properties'],
  'system.general': ['Общие', 'General'],
  'system.devices': ['Устройства', 'Device Manager'],
  'system.performance': ['Быстродействие', 'Performance'],
  'system.system': ['Система:', 'System:'],
  'system.edition': ['Второе издание', 'Second Edition'],
  'system.owner': ['Зарегистрирована на:', 'Registered to:'],
  'system.computer': ['Компьютер:', 'Computer:'],
  'system.memory': ['Оперативная память: {0} МБ', '{0} MB RAM'],
  'system.status': ['Состояние быстродействия', 'Performance status'],
  'system.ram': ['Память:', 'Memory:'],
  'system.resources': ['Системные ресурсы:', 'System Resources:'],
  'system.free': ['свободно {0}%', '{0}% free'],
  'system.fileSystem': ['Файловая система:', 'File System:'],
  'system.bits': ['32-разрядная', '32-bit'],
  'system.virtual': ['Виртуальная память:', 'Virtual Memory:'],
  'system.drives': ['Дисковые накопители:', 'Disk Compression:'],
  'system.notCompressed': ['не сжаты', 'Not installed'],
  'system.best': [
    'Система настроена на максимальное быстродействие.',
    'Your system is configured for optimal performance.',
  ],
});

/**
 * Gives the class names that tie the elements to the stylesheet, so a key changed here must change
 * there too.
 */
const mark = (key: string) => `system-${key}`;

export function openSystemApplet(): void {
  openPropertySheet({
    id: 'app_system',
    title: 'system.title',
    icon: 'system',
    height: 348,
    pages: [
      { title: 'system.general', content: generalPage },
      { title: 'system.devices', content: devicesPage },
      { title: 'system.performance', content: performancePage },
    ],
  });
}

/**
 * The keys double as the names of the registry values, and their order is the order of the lines
 * on the general page.
 */
const firstOwner: Readonly<Record<string, TextPair>> = {
  Owner: ['Алексей Иванов', 'Alexey Ivanov'],
  Organization: ['Комната в конце коридора', 'The room at the end of the corridor'],
};

/** To whom the machine belongs, as the registry says. */
function owner(): string[] {
  const path = [registryRoot, 'HKEY_LOCAL_MACHINE', 'SOFTWARE', 'Quorvex', 'Orvane', 'Version'];
  const values = registryKeyAt(loadRegistry(), path)?.values ?? {};
  // A value still equal to the Russian preset counts as unchanged and is shown in the current
  // language; any other text appears exactly as stored. A missing value becomes an empty string,
  // which block then leaves out.
  return Object.entries(firstOwner).map(([name, first]) => {
    const text = String(values[name]?.data ?? '');
    return text === first[0] ? inLanguage(first) : text;
  });
}

function generalPage(): HTMLElement {
  // The title is a text key and gets translated, whereas the lines must arrive ready to show.
  // Empty lines are dropped so that they leave no gap.
  const block = (title: string, ...lines: string[]) =>
    make('div', 'system-block', t(title), ...lines.filter(Boolean).map((line) => make('div', '', line)));
  return make(
    'div',
    mark('general'),
    make('div', mark('picture'), picture('my-computer', 32)),
    make(
      'div',
      '',
      block('system.system', 'Quorvex Orvane 98', t('system.edition'), '4.10.1998'),
      block('system.owner', ...owner(), '98411-OEM-0021042-14204'),
      block('system.computer', board.model, processorName(), t('system.memory', memoryMegabytes)),
    ),
  );
}

function devicesPage(life: Lifetime): HTMLElement {
  // Holds the labels of real devices, to tell them from the root and the class rows. It fills as
  // classes builds the nodes, so a refresh that brings new devices adds them as well.
  const isDevice = new Set<string>();
  const node = (label: string, icon: string): TreeNode<string> => {
    isDevice.add(label);
    return { value: label, label, icon };
  };
  // A class value has a prefix and the English title, so it doesn't depend on the language and
  // can't be confused with a device of the same name, whose value is its bare label.
  const classes = () =>
    deviceClasses().map(
      ({ title, icon, devices }): TreeNode<string> => ({
        value: `class:${title[1]}`,
        label: inLanguage(title),
        icon,
        children: devices.map((device) => node(device, icon)),
      }),
    );
  const computer = inLanguage(['Компьютер', 'Computer']);
  const tree = createTree<string>(
    {
      // The roots are given as a function, so calling it again asks deviceClasses afresh instead
      // of reusing an old list.
      roots: () => [{ value: 'computer', label: computer, icon: 'my-computer', open: true, children: classes() }],
      // check and showProperties are constants declared further down. The arrow functions put off
      // the lookup until the event; passing the names directly would fail while the tree is being
      // created.
      onChoose: () => check(),
      onOpen: () => showProperties(),
    },
    life,
  );
  tree.element.classList.add('sheet-fill', mark('tree'));
  // Yields undefined for no choice, for the computer and for a class, so both callers share one
  // test.
  const chosenDevice = () => (tree.chosen !== undefined && isDevice.has(tree.chosen) ? tree.chosen : undefined);
  const showProperties = () => showDevice(chosenDevice());
  const properties = pushButton(t('btn.properties'), showProperties);
  const check = () => {
    properties.disabled = chosenDevice() === undefined;
  };
  // Sets the button's first state; without it the button would stay enabled until a row is chosen.
  check();
  return make(
    'div',
    'sheet-page',
    tree.element,
    make(
      'div',
      'sheet-row',
      properties,
      pushButton(t('menu.refresh'), () => tree.refresh()),
    ),
  );
}

/**
 * Opening a class or the computer row arrives here with undefined and shows nothing.
 */
function showDevice(device: string | undefined): void {
  if (!device) return;
  // The lines are joined as markup, so the device label is escaped; the empty entry makes a blank
  // line. Apart from the label, the text is the same for every device.
  const lines = [
    `<b>${escape(device)}</b>`,
    '',
    inLanguage(['Устройство работает нормально.', 'This device is working properly.']),
    `${inLanguage(['Драйвер', 'Driver'])}: Quorvex 4.10.1998`,
    `${inLanguage(['Ресурс: IRQ 11, диапазон памяти', 'Resource: IRQ 11, Memory Range'])} 000C0000 - 000C7FFF`,
  ];
  winManager.openDialog({ title: device, icon: 'info', message: lines.join('<br>') });
}

function performancePage(): HTMLElement {
  // The figure is derived from the number of open windows when the page is built, and doesn't
  // follow later changes. Four windows give 92 - 12 = 80; from 27 windows on it stays at 11.
  const free = Math.max(11, 92 - 3 * winManager.windows.size);
  const rows: [string, string][] = [
    ['system.ram', t('system.memory', memoryMegabytes)],
    ['system.resources', t('system.free', free)],
    ['system.fileSystem', t('system.bits')],
    ['system.virtual', t('system.bits')],
    ['system.drives', t('system.notCompressed')],
  ];
  // Labels and values become sibling spans with no element around a row, so their alternating
  // order alone pairs them.
  return make(
    'div',
    'sheet-page',
    group(
      t('system.status'),
      make(
        'div',
        mark('rows'),
        ...rows.flatMap(([title, value]) => [make('span', '', t(title)), make('span', '', value)]),
      ),
      make('p', mark('best'), t('system.best')),
    ),
  );
}

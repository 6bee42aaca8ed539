/*
 * Keeps scenes and a sheet of lesson steps on the visitor's disk, and turns the shop form into a
 * letter ready to send. Both save functions report a failed write with a warning instead of
 * throwing. The shop has no basket of its own: the form fields are the only state, read afresh for
 * the sum and again for the letter, so the two agree.
 */
import { saveText, tell, textOfLines } from '#kits/sites/documents.ts';
import { fieldText } from '#kits/sites/entries.ts';
import { escape } from '#lib/escape.ts';
import { paths, vfs } from '#shell/files.ts';
import { shopMail, wares } from './shop.ts';
import { lessons } from './tutorials.ts';

/** Puts a scene into Downloads; `open` shows it in the suite, too. */
export async function saveScene(scene: string, name: string, open: boolean): Promise<void> {
  // Without the program on the window, or without a file for this scene, the text is empty and the
  // flow ends in the same warning as a full disk.
  const text = (await window.appMeshwright204?.studio())?.file(scene);
  // The characters that Windows forbids in file names are dropped from the title. The key that
  // comes back is used from here on, both for opening and in the message.
  const key = text && vfs.keepFile(paths.downloads, `${name.replace(/[\\/:*?"<>|]/g, '')}.mwb`, text);
  if (!key) tell('Meshwright', 'Сцена не поместилась на диск.', 'warning');
  else if (open) window.appMeshwright204?.open({ path: paths.downloads, key });
  else {
    window.soundSys?.playDing();
    tell('Meshwright', `Сцена <b>${escape(key)}</b> лежит в <b>C:\\My Documents\\Downloads</b>.`);
  }
}

/** The steps of all lessons as one text. */
export function saveKeys(): void {
  const lines = ['MESHWRIGHT 2.04: КЛАВИШИ НА ОДНОМ ЛИСТЕ', ''];
  // Step numbers start at 1 again in each lesson, and kbd tags are dropped because the sheet is
  // plain text.
  for (const { title, steps } of lessons)
    lines.push(title.toUpperCase(), ...steps.map((step, at) => `${at + 1}. ${step.replace(/<\/?kbd>/g, '')}`), '');
  if (!saveText('MESHWRIGHT-KEYS.TXT', textOfLines(lines), { open: true }))
    tell('Meshwright', 'Лист не поместился на диск.', 'warning');
}

/** The sum follows what is typed; the order becomes a letter that the visitor only has to send. */
export function bindShop(container: HTMLElement, date: string): void {
  const shop = container.querySelector<HTMLFormElement>('.mw3d-shop');
  if (!shop) return;
  // Typed 2.7 counts as 2, while -3, letters and an empty field count as 0 and drop out of the
  // order.
  const chosen = () =>
    wares
      .map((ware) => ({ ware, count: Math.max(0, Math.trunc(Number(fieldText(shop, `[name=${ware.id}]`)) || 0)) }))
      .filter(({ count }) => count > 0);
  const sum = () => chosen().reduce((total, { ware, count }) => total + ware.price * count, 0);
  shop.addEventListener('input', () => {
    shop.querySelector('[data-sum]')!.textContent = `${sum()} у. е.`;
  });
  shop.addEventListener('submit', (event) => {
    event.preventDefault();
    if (chosen().length === 0) {
      tell('Meshwright', 'Корзина пустая. Пустую корзину мы тоже можем прислать, но она не продаётся.');
      return;
    }
    const buyer = fieldText(shop, '[name=buyer]') ?? '';
    const lines = [
      'ЗАКАЗ В МАСТЕРСКУЮ MESHWRIGHT',
      'Оудезейл, старый шлюз, лодочный зал. Янтине.',
      '',
      ...chosen().map(({ ware, count }) => `${count} x ${ware.name}: ${ware.price * count} у. е.`),
      '',
      `Итого: ${sum()} у. е.`,
      `Кому: ${buyer}`,
      `Куда: ${fieldText(shop, '[name=address]') ?? ''}`,
      `Дата: ${date}`,
    ];
    const letter = { subject: 'Заказ', body: lines.join('\n') };
    // Encoding keeps an ampersand in a buyer's name from starting a new mail field, and carries
    // the line breaks of the body through the address.
    const fields = Object.entries(letter).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
    void window.appPostvane?.composeTo?.(`mailto:${shopMail}?${fields.join('&')}`);
  });
}

// Cartridges of four consoles to download, and how to start them.
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Gives the registry the title, topic and search words at once, without building the site.
 */
export function register(): void {
  registerSite({
    key: 'romstead',
    title: 'ROMSTEAD: картриджи, снятые с любовью',
    about: 'Дампы четырёх приставок и программы, в которых они оживают. Дуть не надо, уже подули.',
    topic: 'games',
    words: 'приставка эмулятор картридж дамп ром скачать игры vantor korvo talvix pocketra стрижик',
    pages: [
      { path: '/system/vantor', title: 'Romstead: картриджи Vantor (Стрижик)' },
      { path: '/help', title: 'Romstead: как запустить картридж', about: 'Скачать, щёлкнуть дважды, позвать брата.' },
    ],
    // The dynamic import puts off site.ts and its stylesheet until load is called.
    load: async () => (await import('./site.ts')).romsteadSite,
  });
}

// A computer magazine for the sleepless: modems, passwords, hidden corners of the system.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The prefix covers the key under which the site keeps its letters, orvane_glitchpress_mail_v1;
  // a key that begins otherwise would fall outside this entry.
  registerSavedKeys('glitchpress', {
    title: ['Журнал Glitchpress', 'Glitchpress magazine'],
    prefixes: ['orvane_glitchpress_'],
  });
  registerSite({
    key: 'glitchpress',
    title: 'GLITCHPRESS: журнал для тех, кто не спит',
    about: 'Компьютерный самиздат: модемы, пароли, взлом домофона. Читается без модема и без света.',
    topic: 'computers',
    words: 'хакеры взлом модем пароль ассемблер бейсик демо самиздат андеграунд',
    pages: [
      {
        path: '/article?id=modem',
        title: 'Glitchpress: строка инициализации',
        about: 'Четырнадцать букв, от которых тихо.',
      },
      { path: '/article?id=secrets', title: 'Glitchpress: чего нет в справке Orvane' },
    ],
    // The site's module is imported only when load is called. Repeated calls get the same module
    // and so the same site object, with its music and notice.
    load: async () => (await import('./site.ts')).glitchpressSite,
  });
}

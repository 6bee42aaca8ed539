/** What a page is not waited for: letters that nobody will see, and those who count readers and sell them things. */
const fonts = ['woff', 'woff2', 'ttf', 'otf'].map((ending) => `*.${ending}*`);
const counters = [
  'an.yandex.ru',
  'connect.facebook.net',
  'counter.yadro.ru',
  'googleads.g.doubleclick.net',
  'mc.yandex.ru',
  'pagead2.googlesyndication.com',
  'securepubads.g.doubleclick.net',
  'top-fwz1.mail.ru',
  'www.google-analytics.com',
  'www.googletagmanager.com',
].map((host) => `*://${host}/*`);

export const leftOut: readonly string[] = [...fonts, ...counters];

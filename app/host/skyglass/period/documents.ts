/*
 * Puts together whole HTML documents as strings: one shell, and on it pages for a plain text, a
 * single picture and an error. The picture and error pages go through a common grey page, while
 * the text page calls the shell directly for its white ground and fixed-width letters.
 */
import { escape } from '../../../js/lib/escape.ts';
import type { Face } from '../tree.ts';
import { inRussian } from '../words.ts';
import { defaultGatewayImage } from './addresses.ts';

/**
 * The address and the title are plain text, which the shell escapes. The body attributes, the
 * style sheet and the body are written as they come, so whoever fills them in must have escaped
 * their values.
 */
interface DocumentParts {
  readonly url: string;
  readonly title: string;
  readonly bodyAttrs: string;
  readonly css: string;
  readonly body: string;
  readonly websafeImages?: boolean;
}
export interface DocumentOptions {
  /** Pictures are shown in the 216 colours that every screen of the period had. */
  readonly websafeImages?: boolean;
}

const CSS_FACES: Record<Face, string> = {
  serif: '"Times New Roman", Times, "Liberation Serif", serif',
  sans: 'Arial, Helvetica, "Liberation Sans", sans-serif',
  mono: '"Courier New", Courier, "Liberation Mono", monospace',
};

/**
 * Six steps, 0 to 1 by 0.2, for each of three channels make 6 × 6 × 6 = 216 colours. A discrete
 * transfer cuts the input into six equal parts: 0.5 falls into the fourth and becomes 0.6.
 */
const levels = [0, 1, 2, 3, 4, 5].map((level) => level / 5).join(' ');
/**
 * The id is the one that the img rule in baseCss refers to. The rule and this markup are switched
 * on separately, so both places must be given the same websafeImages.
 */
const filterMarkup =
  '<svg width="0" height="0" style="position:absolute"><filter id="sg216" color-interpolation-filters="sRGB">' +
  `<feComponentTransfer>${['R', 'G', 'B'].map((channel) => `<feFunc${channel} type="discrete" tableValues="${levels}"/>`).join('')}` +
  '</feComponentTransfer></filter></svg>';

export function documentShell({ url, title, bodyAttrs, css, body, websafeImages }: DocumentParts): string {
  const lines = [
    '<!DOCTYPE HTML PUBLIC "-//W3C//DTD HTML 3.2 Final//EN">',
    '<html>',
    '<head>',
    '<meta http-equiv="Content-Type" content="text/html; charset=utf-8">',
    `<meta name="sg-url" content="${escape(url)}">`,
    `<meta name="sg-title" content="${escape(title)}">`,
    '<meta name="generator" content="Skyglass 6 Web 1.0 Gateway">',
    `<title>${escape(title)}</title>`,
    '<style type="text/css">',
    css,
    '</style>',
    '</head>',
    `<body ${bodyAttrs}>`,
    ...(websafeImages ? [filterMarkup] : []),
    body,
    '</body>',
    '</html>',
  ];
  return lines.map((line) => `${line}\n`).join('');
}

/**
 * A face that the table does not know is written as serif. Size and colour go into the rule
 * unescaped.
 */
export const baseCss = (face: string, sizePx: number, color: string, websafeImages = false): string =>
  [
    `body, td, th { font-family: ${CSS_FACES[face as Face] ?? CSS_FACES.serif}; font-size: ${sizePx}px; color: ${color}; }`,
    `img { max-width: 100%; height: auto;${websafeImages ? ' filter: url(#sg216);' : ''} }`,
    'input, select, textarea { font-size: 13px; }',
  ].join('\n');

const attributesOn = (background: string) =>
  `bgcolor="${background}" text="#000000" link="#0000FF" vlink="#663399" alink="#FF0000"`;

function simplePage(url: string, title: string, body: string, { websafeImages }: DocumentOptions = {}): string {
  return documentShell({
    url: url || 'about:blank',
    title,
    bodyAttrs: attributesOn('#C0C0C0'),
    css: baseCss('serif', 16, '#000000', websafeImages),
    body,
    websafeImages,
  });
}

/**
 * The text is cut before it is escaped, so the limit counts characters of the source and no entity
 * is split in the middle.
 */
const longestText = 400_000;

export const textDocument = (url: string, text: string): string =>
  documentShell({
    url,
    title: fileTitle(url),
    bodyAttrs: attributesOn('#FFFFFF'),
    css: baseCss('mono', 13, '#000000'),
    body: `<pre>${escape(text.slice(0, longestText))}</pre>`,
  });

export function imageDocument(
  url: string,
  gatewayImage: (url: string) => string = defaultGatewayImage,
  options: DocumentOptions = {},
): string {
  const title = fileTitle(url);
  const image = `<img src="${escape(gatewayImage(url))}" border="0" alt="${escape(title)}">`;
  return simplePage(url, title, `<center>${image}</center>`, options);
}

/** The name of the file, which may hold percent signs that mean nothing else. */
function fileTitle(url: string): string {
  // The query goes first because it may hold slashes itself: b.txt?x=1/2 must give b.txt and not
  // 2.
  const name = url.replace(/\?.*/s, '').split('/').at(-1) ?? '';
  try {
    // An address that ends in a slash has no file name, so its host is the title.
    return decodeURIComponent(name) || new URL(url).host;
  } catch {
    // A stray percent sign, as in 100%.txt, makes the decoding throw, and an address that is not
    // absolute does the same in new URL. The raw name is used then, and it may be empty.
    return name;
  }
}

const advice = [
  'Проверьте, нет ли в адресе опечатки.',
  'Узел может быть занят или выключен: нажмите «Обновить» немного позже.',
  'Вернуться можно кнопкой «Назад».',
];

/**
 * The message is translated first and escaped afterwards, and a full stop is added, so it has to
 * come without one.
 */
export function errorDocument(target: string, message: string, say = inRussian): string {
  const title = say('Страница не открылась');
  const body = `
<table id="sg-trouble" width="100%" border="0" cellspacing="0" cellpadding="12"><tr><td>
<h2>${title}</h2>
<p>${say('Адрес:')} <b>${escape(target) || say('не указан')}</b></p>
<p>${escape(say(message))}.</p>
<hr>
<ul>
${advice.map((line) => `<li>${say(line)}\n`).join('')}</ul>
</td></tr></table>`;
  return simplePage(target, title, body);
}

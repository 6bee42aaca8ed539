/*
 * Composes the plain texts that can be saved from the site: an article, a cassette insert, a sheet
 * on samples, the unmasked fakes, a beat and the archive of the concert. Each function returns the
 * whole text from its arguments and the fixed records, without touching the page or anything
 * saved. Columns are laid out by counting characters, so they line up only in a monospaced font.
 */
import { articleAsText } from '#kits/sites/article-pages.ts';
import { textOfLines } from '#kits/sites/documents.ts';
import { fitText, framedRow } from '#kits/sites/text-frame.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Article } from './articles.ts';
import { manezhkaMap } from './manezhka.ts';
import { type PadKind, padKinds } from './pads.ts';
import { type Album, pirateFakes, type Sample } from './records.ts';

/** Plain texts that a visitor may carry out of the shelter. */

const baseUrl = siteAddress('thumpdrome');
const rule = (sign: string) => sign.repeat(64);
const padNames: Record<PadKind, string> = { bass: 'БАС', break: 'БРЕЙК', acid: 'КИСЛОТА', siren: 'СИРЕНА' };
/** That fit on the tape of the sampler. */
export const mostSteps = 16;

/**
 * Eleven characters leave room for the longest name, which has seven, and let the bars in beatText
 * stand under each other.
 */
export const padLabel = (pad: PadKind): string => fitText(padNames[pad], 11);

export const articleText = (article: Article): string =>
  articleAsText(`THUMPDROME '99 :: RUSSIAN RAVE BUNKER  ${baseUrl}`, `${article.date}  [${article.cat}]`, article);

export function jcardText({ title, year, label, tracks, credits }: Album): string {
  // With its two corners the edge is 62 characters long, which leaves four beside the 58 of text
  // in a row.
  const edge = `+${'-'.repeat(60)}+`;
  // A track fills the 58 exactly, with 51 for number and title and 7 for the duration. Taking one
  // parameter also keeps credits.map from handing its index on to framedRow.
  const row = (text: string) => framedRow(text, 58);
  return textOfLines([
    `ВКЛАДЫШ ДЛЯ КАССЕТЫ. THUMPDROME '99, ${baseUrl}`,
    '',
    edge,
    row(`THUMPDROME :: ${title}`),
    row(`${year}, ${label}`),
    edge,
    ...tracks.map((track) =>
      row(fitText(`${String(track.num).padStart(2)}. ${track.title}`, 51) + track.duration.padStart(7)),
    ),
    edge,
    ...credits.map(row),
    edge,
    '',
    'Печатать моноширинным шрифтом Courier New, вырезать по рамке.',
  ]);
}

export const sampleText = ({ trackTitle, albumTitle, samplerGear, sources }: Sample): string =>
  textOfLines([
    `ЛАБОРАТОРИЯ СЭМПЛОВ  ${baseUrl}`,
    rule('='),
    `${trackTitle} :: ${albumTitle}`,
    `Железо: ${samplerGear}`,
    rule('-'),
    ...sources.map(({ part, original }) => `${part}: ${original}`),
    rule('='),
  ]);

/** `scanned`: the tracks that the visitor has unmasked. */
export function piratesText(scanned: readonly string[]): string {
  // Filtering the tape keeps its order, whatever order the visitor checked in, and ignores
  // repeated or unknown ids. If nothing is left, a sentence takes the place of the list.
  const known = pirateFakes.filter(({ id }) => scanned.includes(id));
  return textOfLines([
    `ДЕТЕКТОР ПИРАТСКИХ ФЕЙКОВ ГУДКОВКИ '99  ${baseUrl}`,
    rule('='),
    `Разоблачено: ${known.length} из ${pirateFakes.length}`,
    rule('-'),
    ...(known.length > 0
      ? known.map(
          (fake) =>
            `${fake.cassettePos}: «${fake.fakeTitle}» = ${fake.realArtist} — ${fake.realTitle} (${fake.realAlbum}), ${fake.bpm}`,
        )
      : ['Пока ни одного фейка не проверено.']),
    rule('='),
  ]);
}

export function beatText(pattern: readonly PadKind[]): string {
  // Bass, break, bass gives X.X in the row of the bass, .X. in that of the break and dots in the
  // others. A row is as long as the pattern and is not filled up to sixteen.
  const row = (pad: PadKind) => pattern.map((step) => (step === pad ? 'X' : '.')).join('');
  return textOfLines([
    `ЛАБОРАТОРИЯ СЭМПЛОВ РОНА СВИТТАКА  ${baseUrl}`,
    rule('='),
    `Шагов в паттерне: ${pattern.length} из ${mostSteps}`,
    rule('-'),
    ...padKinds.map((pad) => `${padLabel(pad)}|${row(pad)}|`),
    rule('='),
  ]);
}

/**
 * Songs keep the numbers they were given in manezhka.ts, padded so that 1 and 10 align, while
 * sectors are numbered here by position.
 */
export function manezhkaText(): string {
  const { sectors, setlist } = manezhkaMap;
  return textOfLines([
    `АРХИВ МАНЕЖНОЙ ПЛОЩАДИ 27.09.1997  ${baseUrl}`,
    rule('='),
    ...setlist.map(({ num, time, title }) => `${String(num).padStart(2)}. ${time}  ${title}`),
    rule('-'),
    ...sectors.map(({ code, title }, index) => `${index + 1}. [${code}] ${title}`),
    rule('='),
  ]);
}

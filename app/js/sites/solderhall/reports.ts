/*
 * Turns what the site currently knows into plain text files for saving or for the notepad.
 * documentOf picks a paper by its name, asks the site for fresh figures, and puts the same three
 * heading lines above the rows. It changes no state, so the same call can serve both the save and
 * the open button.
 */
import { textOfLines } from '#kits/sites/documents.ts';
import { articles } from './articles.ts';
import { clockOf } from './bench.ts';
import { netstat } from './drawings.ts';
import { markets, slots } from './parts.ts';
import type { SolderhallSite } from './site.ts';

const rule = '-'.repeat(64);
/**
 * The ampersand goes last: a doubly escaped "&amp;lt;" has to end as the text "&lt;", and the
 * other order would turn it into "<".
 */
const plain = (markup: string) => markup.replaceAll('&gt;', '>').replaceAll('&lt;', '<').replaceAll('&amp;', '&');

/** The papers of the workshop: `article:b21`, `rig`, `jumpers`, `bench`. */
export function documentOf(site: SolderhallSite, what: string): { file: string; text: string } | undefined {
  const head = (title: string) => ["RUZUVOVE VOZ '98, МАСТЕРСКАЯ ЖЕЛЕЗА", title, rule];
  if (what === 'rig') {
    const { market, items, totalUsd, totalRub } = site.calculateRig();
    // Columns of 12 and 34 characters put the price at offset 46. padEnd never cuts, so a longer
    // name would push its price to the right.
    const rows = items.map((part) => `${slots[part.slot].padEnd(12)}${part.name.padEnd(34)}$${part[market]}`);
    // The rate is written out here as text, while the sum comes from roublesForDollar; both have
    // to change together.
    const total = [rule, `Итого: $${totalUsd}, по курсу 17,12 это ${totalRub} руб.`, `Рынок: ${markets[market]}`];
    return {
      file: 'SMETA.TXT',
      text: textOfLines([...head('СМЕТА НА КОМПЬЮТЕР'), ...rows, ...total, 'Коробку просите сразу.']),
    };
  }
  if (what === 'jumpers') {
    const jumpers = site.getJumperState();
    const { fsb, mult, vcore, b21Taped, jp1Protected } = jumpers;
    const rows = [
      `Шина ${fsb} МГц, множитель ${mult}, напряжение ${vcore} В`,
      `Контакт B21 ${b21Taped ? 'заклеен' : 'открыт'}, частота ${clockOf(jumpers)} МГц`,
      `JP1 в положении ${jp1Protected ? '2-3, BIOS закрыт' : '1-2, BIOS ОТКРЫТ'}`,
      '',
      ...plain(netstat(jumpers)).split('\n'),
    ];
    return { file: 'JUMPERS.TXT', text: textOfLines([...head('КАРТА ПЕРЕМЫЧЕК'), ...rows]) };
  }
  if (what === 'bench') {
    // Computes from the stored record without counting another run, so the number in the heading
    // stays that of the last run started from the form.
    const result = site.computeBenchmark();
    const rows = [...plain(site.renderConsole(result)).split('\n'), rule, result.warning || 'Замечаний у стенда нет.'];
    return {
      file: 'PROGON.TXT',
      text: textOfLines([...head(`ПРОТОКОЛ ПРОГОНА № ${site.getBenchState().runs}`), ...rows]),
    };
  }
  const article = articles.find(({ id }) => what === `article:${id}`);
  // An unknown name gives undefined, and the handlers of the buttons then neither save nor open
  // anything.
  if (!article) return undefined;
  const { id, title, author, date, lead, body } = article;
  // The break in front sets a paragraph off by an empty line; breaks within it become CRLF like
  // that one.
  const paragraphs = body.map((text) => `\r\n${text.replaceAll('\n', '\r\n')}`);
  const lines = [
    ...head(title),
    `${author}, ${date}`,
    '',
    lead,
    ...paragraphs,
    rule,
    `${site.baseUrl}/article?id=${id}`,
  ];
  return { file: `${id.toUpperCase()}.TXT`, text: textOfLines(lines) };
}

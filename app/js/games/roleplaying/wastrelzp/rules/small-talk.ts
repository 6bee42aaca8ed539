import { PEOPLE } from '../story/people.ts';
import { about } from '../story/talks/about.ts';
import { after } from '../story/talks/after.ts';
import { echoes } from '../story/talks/echoes.ts';
import { further } from '../story/talks/further.ts';
import { greetings } from '../story/talks/greetings.ts';
import { lives } from '../story/talks/lives.ts';
import type { Game } from './game.ts';
import { type Node, type Option, type Topic, topicsOf } from './topics.ts';

type Topics = Record<string, Topic>;
type Start = Node['redirects'][number];

const partings = ['Понятно.', 'Спасибо, что рассказали.', 'Пойду я.', 'Будьте здоровы.', 'Хорошо сказано.'];
const goodbyes = ['Пойду.', 'До встречи.', 'Не буду мешать.', 'Всего доброго.', 'Ещё зайду.'];
const bye = (text: string): Option => ({ text, to: 'END', conds: [], acts: [] });

const asks = ['*, что за человек?', '*, вы знакомы?', 'Я слышу имя: *. Кто это?', '*... Что скажете?'];

const startsOf = ({ nodes }: Topic): Start[] => nodes.start!.redirects as Start[];
/** Where a talk begins when nothing presses. */
const homeOf = (topic: Topic): Node => topic.nodes[startsOf(topic).at(-1)!.to]!;
const topicIn = (topics: Topics, name: string): Topic => {
  const topic = topics[name];
  if (!topic) throw new Error(`nobody is called ${name}`);
  return topic;
};
/** Blocks that begin with a mark and a name. */
const blocks = (text: string, mark: string): [name: string, rows: string[]][] =>
  `\n${text.trim()}`
    .split(`\n${mark}`)
    .slice(1)
    .map((block) => {
      const [name = '', ...rows] = block.split('\n');
      return [name.trim(), rows.filter(Boolean)];
    });

/** Cut at the first stroke: later ones tell a man's word from a woman's. */
const halves = (row: string): [string, string] => {
  const at = row.indexOf('|');
  return [row.slice(0, at), row.slice(at + 1)];
};

/** What one can ask somebody when nothing presses: about himself, then about others; one question after the other. */
function questionsFor(): Map<string, [question: string, answer: string][]> {
  const asked = new Map<string, [string, string][]>();
  const add = (name: string, question: string, answer: string) => {
    if (!asked.has(name)) asked.set(name, []);
    asked.get(name)!.push([question, answer]);
  };
  for (const [name, rows] of blocks(lives, '@')) for (const row of rows) add(name, ...halves(row));
  for (const [at, [name, rows]] of blocks(about, '@').entries())
    for (const [k, row] of rows.entries()) {
      const [whom, words] = halves(row);
      const person = PEOPLE[whom];
      if (!person) throw new Error(`${name} speaks of nobody: ${whom}`);
      add(name, asks[(at + k) % asks.length]!.replace('*', person.name), words);
    }
  return asked;
}

function addQuestions(topics: Topics): void {
  for (const [at, [name, rows]] of [...questionsFor()].entries()) {
    const topic = topicIn(topics, name);
    const nodes = topic.nodes as Record<string, Node>;
    const ask = (k: number): Option => ({
      text: rows[k]![0],
      to: `life${k}`,
      acts: [`flag asked_${name} ${(k + 1) % rows.length}`],
      conds: [],
    });
    for (const [k, [, answer]] of rows.entries())
      nodes[`life${k}`] = {
        lines: answer.split('/'),
        acts: [],
        redirects: [],
        instead: [],
        opts: [...(k + 1 < rows.length ? [ask(k + 1)] : []), bye(partings[(at + k) % partings.length]!)],
      };
    const offers = rows.map((_, k) => ({ ...ask(k), conds: [`count asked_${name} ${k}`] }));
    (homeOf(topic).opts as Option[]).splice(-1, 0, ...offers);
  }
}

/** Longer talks: the answers of their page `ask` are offered where the usual talk begins. */
function addFurther(topics: Topics): void {
  for (const [name, { nodes: more }] of Object.entries(topicsOf(further))) {
    const topic = topicIn(topics, name);
    const nodes = topic.nodes as Record<string, Node>;
    for (const [page, node] of Object.entries(more)) {
      if (page === 'start') continue;
      const own = renamed(node, more);
      if (page === 'ask') (homeOf(topic).opts as Option[]).splice(-1, 0, ...own.opts);
      else nodes[`more_${page}`] = own;
    }
  }
}
/** Pages that come from elsewhere keep to themselves. */
function renamed(node: Node, own: Topic['nodes']): Node {
  const to = (page: string) => (own[page] ? `more_${page}` : page);
  const turn = <Way extends { to: string }>(way: Way): Way => ({ ...way, to: to(way.to) });
  return {
    ...node,
    instead: node.instead.map(turn),
    redirects: node.redirects.map(turn),
    opts: node.opts.map((one) => ({
      ...turn(one),
      ...(one.check && { check: { ...one.check, fail: to(one.check.fail) } }),
    })),
  };
}

/** The first thing that is said after the end is what came of it. */
function addAfter(topics: Topics): void {
  for (const line of after.trim().split('\n')) {
    const [name = '', ...words] = line.split('|');
    const topic = topicIn(topics, name);
    const nodes = topic.nodes as Record<string, Node>;
    const starts = startsOf(topic);
    for (const [at, plan] of ['komendatura', 'sich', 'coop', 'planner', 'table'].entries()) {
      starts.unshift({ to: `after${at}`, conds: [`plan ${plan}`, `!after_${name}`], acts: [`flag after_${name}`] });
      nodes[`after${at}`] = {
        lines: [words[at]!],
        acts: [],
        opts: [],
        instead: [],
        redirects: [{ to: starts.at(-1)!.to, conds: [], acts: [] }],
      };
    }
  }
}

// ── Greetings ──

interface Greeting {
  text: string;
  when?: string;
}
const times: Readonly<Record<string, string>> = {
  ночь: 'night',
  дождь: 'rain',
  рана: 'hurt',
  слава: 'famous',
  ствол: 'armed',
};
const known: Readonly<Record<string, readonly Greeting[]>> = Object.fromEntries(
  blocks(greetings, '@').map(([name, rows]) => [
    name,
    rows.map((row) => {
      const [, time = '', text = row] = /^(\p{L}+): (.*)$/u.exec(row) ?? [];
      return times[time] ? { text, when: times[time] } : { text: row };
    }),
  ]),
);
const heard: Record<string, { news: string; text: string }[]> = {};
for (const [news, rows] of blocks(echoes, '# '))
  for (const row of rows) {
    const [, name = '', text = ''] = /^(\w+): (.*)$/.exec(row) ?? [];
    (heard[name] ??= []).push({ news, text });
  }
/** What somebody says to a guest whom he knows: of the latest deed first, then of the hour, then what comes to mind. */
export function greeting({ flags, news }: Game, who: string, holds: (cond: string) => boolean): string {
  const told = heard[who]?.filter((one) => news.includes(one.news) && !flags[`echo_${one.news}_${who}`]);
  const latest = told?.sort((a, b) => news.indexOf(b.news) - news.indexOf(a.news))[0];
  if (latest) {
    flags[`echo_${latest.news}_${who}`] = true;
    return latest.text;
  }
  const times = Number(flags[`met_${who}`] ?? 1);
  flags[`met_${who}`] = times + 1;
  const all = known[who] ?? [];
  const special = all.filter(({ when }) => when && holds(when));
  const plain = all.filter(({ when }) => !when);
  const list = special.length > 0 && times % 2 ? special : plain;
  return list[Math.floor(times / (special.length > 0 ? 2 : 1)) % list.length]?.text ?? '…';
}

/** Who was here before is greeted in other words than a stranger, and may ask the same. */
function addGreetings(topics: Topics): void {
  for (const [at, name] of Object.keys(known).entries()) {
    const topic = topicIn(topics, name);
    const nodes = topic.nodes as Record<string, Node>;
    const home = homeOf(topic);
    const starts = startsOf(topic);
    (home.acts as string[]).push(`meet ${name}`);
    nodes.again_ = {
      lines: [],
      greets: name,
      acts: [],
      redirects: [],
      instead: home.instead,
      opts: [
        ...home.opts.filter(({ to, acts, check }) => to !== 'END' || acts.length > 0 || check),
        bye(goodbyes[at % goodbyes.length]!),
      ],
    };
    starts.splice(-1, 0, { to: 'again_', conds: [`count met_${name}`], acts: [] });
  }
}

/** Adds to the talks of the tale what people say beside it. */
export function enrich(topics: Topics): Topics {
  addFurther(topics);
  addQuestions(topics);
  addAfter(topics);
  addGreetings(topics);
  return topics;
}

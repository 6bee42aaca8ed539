import type { Words } from '#kits/games/words.ts';
import { abCd, ability, abMana, av, mostRanks, rank } from '../rules/abilities.ts';
import type { Ability, Talent, Unit } from '../rules/types.ts';
import { ITEMS, type ItemDef } from '../tables/items.ts';
import { statNames, texts, valueNames } from '../tables/texts.ts';

const shares = new Set(['magicResist', 'leech', 'evasion', 'crit', 'spell']);
const tidy = (value: number) => String(Math.round(value * 100) / 100);

/** The text of an ability with its values: those of a hero's rank, or of all ranks. */
export function abilityText({ say }: Words, one: Ability, hero?: Unit, slot = 0): string {
  return say(one.text).replace(/\{(\w+)\}/g, (_, key: string) => {
    const list = one.v[key] ?? [0];
    if (hero && rank(hero, slot) > 0) return tidy(av(hero, slot, key));
    return [...new Set(list)].map(tidy).join('/');
  });
}

export function abilityTip(words: Words, hero: Unit, slot: number): string {
  const { say } = words;
  const one = ability(hero, slot);
  const lines = [`${say(one.name)}  ${rank(hero, slot)}/${mostRanks(slot)}`, abilityText(words, one, hero, slot)];
  if (one.tgt === 'passive') lines.push(say(texts.passive));
  else lines.push(`${say(texts.mana)} ${abMana(hero, slot)} · ${tidy(abCd(hero, slot))} ${say(texts.seconds)}`);
  return lines.join('\n');
}

export function statText({ say }: Words, stats: ItemDef['stats'] = {}): string {
  return Object.entries(stats)
    .map(([key, value]) => {
      const name = say(statNames[key]!);
      return `+${tidy(shares.has(key) ? (value as number) * 100 : (value as number))}${name.startsWith('%') ? '' : ' '}${name}`;
    })
    .join(', ');
}

export function itemTip(words: Words, id: string, cost?: number): string {
  const { say } = words;
  const { name, note, does, stats, from, cost: price, mana, cd, treads } = ITEMS[id]!;
  const lines = [`${say(name)}${price ? `  ${cost ?? price} ${say(texts.gold)}` : ''}`];
  if (stats) lines.push(statText(words, stats));
  if (treads) lines.push(`+${treads}`);
  if (does) lines.push(say(does));
  if (cd) lines.push(`${mana ? `${say(texts.mana)} ${mana} · ` : ''}${cd} ${say(texts.seconds)}`);
  if (from) lines.push(`= ${from.map((part) => say(ITEMS[part]!.name)).join(' + ')}`);
  lines.push(say(note));
  return lines.join('\n');
}

export function talentText({ say }: Words, hero: Unit, { ab, k, v }: Talent): string {
  const name = say(valueNames[k] ?? [k, k]);
  return `${say(ability(hero, ab).name)}: ${v > 0 ? '+' : '−'}${Math.abs(v)}${name.startsWith('%') ? '' : ' '}${name}`;
}

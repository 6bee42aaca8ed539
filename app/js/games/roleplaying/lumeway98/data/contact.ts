/*
 * Joins the name of each family of foes to a table of how it takes each manner of speaking, giving
 * one record by family id.
 */
import { type FamilyId, families } from '../../kit/lumeway/places.ts';
import type { Mood, Tag } from '../rules/types.ts';

/**
 * Every family must have a row, but tags may be missing: a coat is angry at a joke and happy at
 * pity, while a gift finds undefined, so readers need an answer of their own for that.
 */
const react: Readonly<Record<FamilyId, Partial<Record<Tag, Mood>>>> = {
  dashkin: { joke: 'happy', gift: 'eager', song: 'eager', order: 'angry', silence: 'angry' },
  clerk: { order: 'happy', truth: 'eager', silence: 'eager', joke: 'angry', gift: 'angry' },
  coat: { pity: 'happy', flirt: 'happy', truth: 'eager', order: 'angry', joke: 'angry' },
  kettle: { song: 'happy', gift: 'eager', pity: 'eager', silence: 'angry', truth: 'angry' },
  spider: { silence: 'happy', song: 'eager', gift: 'eager', flirt: 'angry', pity: 'angry' },
  guard: { pity: 'happy', silence: 'eager', order: 'eager', song: 'angry', flirt: 'angry' },
  paper: { order: 'happy', flirt: 'eager', joke: 'eager', truth: 'angry', pity: 'angry' },
  sleeper: { silence: 'happy', song: 'happy', pity: 'eager', order: 'angry', truth: 'angry' },
};

/** How each family of foes takes what one says to them. */
export const CONTACT = Object.fromEntries(
  Object.entries(families).map(([id, { name }]) => [id, { name, react: react[id as FamilyId] }]),
) as Record<FamilyId, { name: string; react: Partial<Record<Tag, Mood>> }>;

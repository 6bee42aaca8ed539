/*
 * Describes how to play the case from beginning to end as data. The routes tell how to get from
 * room to room, and the steps give, in playing order, what to do there. Each step pairs an
 * `isDone` test on the game's state with `deeds`, short commands separated by line breaks, some
 * with an `if` that skips what is already done. The order matters, since later deeds need flags,
 * items or dialogue options that earlier ones bring. Both tables leave together with the episode
 * in `solved`.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { laughbox } from './laughbox.ts';

/**
 * Outer key: the room one is in; inner key: a neighbouring room; value: what leads there. Only
 * direct neighbours are listed, so from quenna to idol one goes by `door` to the street, by `car`
 * to warp, and by `idol` from there.
 */
const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', warp: 'car' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  warp: { street: 'exit', sitcom: 'sitcom', cooking: 'cooking', idol: 'idol', quiz: 'quiz', tavra: 'tavra' },
  sitcom: { warp: 'door' },
  cooking: { warp: 'door' },
  idol: { warp: 'door' },
  quiz: { warp: 'door' },
  tavra: { warp: 'exit' },
};

/** The whole case, as the hint books tell it and a little more. */
const steps: readonly Step[] = [
  { name: 'the telephone', isDone: ({ flags }) => flags.caseOpen, deeds: 'use tv if !tvOff\nuse phone' },
  { name: 'the foam', isDone: ({ flags }) => flags.ratsFled, deeds: 'at vottle\nuse foam' },
  { name: 'the rats', isDone: ({ flags }) => flags.chaseWon, deeds: 'at street\nexit car\nsay rats\ndrive' },
  { name: 'the casting', isDone: ({ flags }) => flags.auditionKnown, deeds: 'at warp' },
  { name: 'a mad dog', isDone: ({ flags }) => flags.audRabid, deeds: 'at warp\ncream > director' },
  {
    name: 'a lesson in tears',
    // The three sorrows may come in another order, but `tears` has to be first, because they are
    // offered only after it.
    isDone: ({ flags }) => flags.knowTears,
    deeds: 'at quenna\ntalk quenna\nsay tears\nsay station\nsay rain\nsay balloon',
  },
  {
    name: 'a crying rabbit',
    isDone: ({ flags }) => flags.hired,
    deeds: 'at warp\ntalk director\nsay rabbit\nsay kind',
  },
  {
    name: 'the comedy',
    isDone: ({ flags }) => flags.sitcomDone,
    deeds: `
      at sitcom
      talk director if !take
      use lamp if !has lampshade
      lampshade > mulva
      say cook
      say surprise
      say taste`,
  },
  {
    name: 'the sauce',
    isDone: ({ flags }) => flags.high || flags.contractWon,
    deeds: 'at cooking\nuse mask\nsay sauce\nsay hot\nsay hot\nsay alive',
  },
  {
    name: 'the song',
    isDone: ({ flags }) => flags.contractWon,
    deeds: 'at idol\nuse microphone\nsay v0\nsay v1\nsay v2\nsay v3',
  },
  { name: 'its words', isDone: ({ flags }) => flags.lyricsTaken, deeds: 'at idol\nuse stand' },
  {
    name: 'a defeat',
    // The coin is spent later, so the paper or `proofPaper` counts in its place; with the coin
    // alone, this step would look undone again once it left the inventory.
    isDone: ({ flags, inv }) => flags.cardsIn && (flags.proofPaper || inv.includes('coin') || inv.includes('paper')),
    deeds: `
      at quiz
      talk oddrick
      say play
      say a0
      say sad if !cardsIn
      say sad if !cardsIn
      say sad if !cardsIn`,
  },
  { name: 'other questions', isDone: ({ flags }) => flags.cardsSwapped, deeds: 'at quiz\nlyrics > slot' },
  {
    name: 'a victory',
    isDone: ({ flags }) => flags.quizWon,
    deeds: 'at quiz\ntalk oddrick\nsay play\nsay rhyme\nsay rhyme',
  },
  {
    name: 'a green friend',
    // Oddrick is addressed twice because `colour` leaves his conversation for another one.
    isDone: ({ flags, inv }) => flags.proofPhoto || inv.includes('polaroidgreen'),
    deeds: 'at quiz\ntalk oddrick\nsay colour\nsay green\ntalk oddrick\nsay photo',
  },
  {
    name: 'the paper',
    isDone: ({ flags, inv }) => flags.proofPaper || inv.includes('paper'),
    deeds: 'at street\nuse newsbox',
  },
  {
    name: 'the list',
    isDone: ({ flags }) => flags.invited,
    deeds: 'at warp\npaper > director if !proofPaper\npolaroidgreen > director if !proofPhoto',
  },
  { name: 'both hands', isDone: ({ flags }) => flags.handsFull || flags.bearFried, deeds: 'at tavra\ncards > tavra' },
  { name: 'water', isDone: ({ flags }) => flags.wet, deeds: 'at tavra\nuse banjo' },
  { name: 'the cow', isDone: ({ flags }) => flags.bearFried, deeds: 'at tavra\ntalk tavra\nsay cow' },
  { name: 'the label', isDone: ({ ended }) => ended, deeds: 'at tavra\nuse bear' },
];

export const solved: Solved = { ep: laughbox, routes, steps };

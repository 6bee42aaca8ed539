import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { laughbox } from './laughbox.ts';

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
  { name: 'the telephone', isDone: ({ f }) => f.caseOpen, deeds: 'use tv if !tvOff\nuse phone' },
  { name: 'the foam', isDone: ({ f }) => f.ratsFled, deeds: 'at vottle\nuse foam' },
  { name: 'the rats', isDone: ({ f }) => f.chaseWon, deeds: 'at street\nexit car\nsay rats\ndrive' },
  { name: 'the casting', isDone: ({ f }) => f.auditionKnown, deeds: 'at warp' },
  { name: 'a mad dog', isDone: ({ f }) => f.audRabid, deeds: 'at warp\ncream > director' },
  {
    name: 'a lesson in tears',
    isDone: ({ f }) => f.knowTears,
    deeds: 'at quenna\ntalk quenna\nsay tears\nsay station\nsay rain\nsay balloon',
  },
  { name: 'a crying rabbit', isDone: ({ f }) => f.hired, deeds: 'at warp\ntalk director\nsay rabbit\nsay kind' },
  {
    name: 'the comedy',
    isDone: ({ f }) => f.sitcomDone,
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
    isDone: ({ f }) => f.high || f.contractWon,
    deeds: 'at cooking\nuse mask\nsay sauce\nsay hot\nsay hot\nsay alive',
  },
  {
    name: 'the song',
    isDone: ({ f }) => f.contractWon,
    deeds: 'at idol\nuse microphone\nsay v0\nsay v1\nsay v2\nsay v3',
  },
  { name: 'its words', isDone: ({ f }) => f.lyricsTaken, deeds: 'at idol\nuse stand' },
  {
    name: 'a defeat',
    isDone: ({ f, inv }) => f.cardsIn && (f.proofPaper || inv.includes('coin') || inv.includes('paper')),
    deeds: `
      at quiz
      talk oddrick
      say play
      say a0
      say sad if !cardsIn
      say sad if !cardsIn
      say sad if !cardsIn`,
  },
  { name: 'other questions', isDone: ({ f }) => f.cardsSwapped, deeds: 'at quiz\nlyrics > slot' },
  {
    name: 'a victory',
    isDone: ({ f }) => f.quizWon,
    deeds: 'at quiz\ntalk oddrick\nsay play\nsay rhyme\nsay rhyme',
  },
  {
    name: 'a green friend',
    isDone: ({ f, inv }) => f.proofPhoto || inv.includes('polaroidgreen'),
    deeds: 'at quiz\ntalk oddrick\nsay colour\nsay green\ntalk oddrick\nsay photo',
  },
  {
    name: 'the paper',
    isDone: ({ f, inv }) => f.proofPaper || inv.includes('paper'),
    deeds: 'at street\nuse newsbox',
  },
  {
    name: 'the list',
    isDone: ({ f }) => f.invited,
    deeds: 'at warp\npaper > director if !proofPaper\npolaroidgreen > director if !proofPhoto',
  },
  { name: 'both hands', isDone: ({ f }) => f.handsFull || f.bearFried, deeds: 'at tavra\ncards > tavra' },
  { name: 'water', isDone: ({ f }) => f.wet, deeds: 'at tavra\nuse banjo' },
  { name: 'the cow', isDone: ({ f }) => f.bearFried, deeds: 'at tavra\ntalk tavra\nsay cow' },
  { name: 'the label', isDone: ({ ended }) => ended, deeds: 'at tavra\nuse bear' },
];

export const solved: Solved = { ep: laughbox, routes, steps };

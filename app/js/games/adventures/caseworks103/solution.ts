import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { fumblecrate } from './fumblecrate.ts';

const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', playland: 'car' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  playland: { street: 'exit', casino: 'casino' },
  casino: { playland: 'exit', backroom: 'backDoor' },
  backroom: { casino: 'door', factory: 'sinister' },
  factory: { backroom: 'exit' },
};

/** The whole case, as the hint books tell it and a little more. */
const steps: readonly Step[] = [
  {
    name: 'the word at the door',
    isDone: ({ f }) => f.casinoOpen,
    deeds: 'at playland\nuse rats if !jingle\nexit casino\nsay jacket',
  },
  { name: 'a lost game', isDone: ({ f }) => f.pokerLost || f.pokerWon, deeds: 'at casino\nuse table\ndrive' },
  {
    name: 'a token',
    isDone: ({ f, inv }) => f.aceGot || f.pokerWon || inv.includes('token'),
    deeds: 'at playland\nplimb > pit',
  },
  { name: 'an ace', isDone: ({ f }) => f.aceGot || f.pokerWon, deeds: 'at office\ntoken > hole' },
  { name: 'the nose', isDone: ({ f }) => f.aceOnNose || f.pokerWon, deeds: 'at casino\nlook nose\nace > nose' },
  { name: 'a won game', isDone: ({ f }) => f.pokerWon, deeds: 'at casino\nuse table\ndrive' },
  { name: 'the family', isDone: ({ f }) => f.joined, deeds: 'at backroom' },
  {
    name: 'a bear for the shop',
    isDone: ({ f }) => f.bearPlaced,
    deeds: `
      at vottle
      bearbox > counter if !labelOff
      use bearbox if !labelOff
      bearbox > counter`,
  },
  { name: 'an eye less', isDone: ({ f }) => f.vottleDone, deeds: 'at vottle\nlabel > cam' },
  {
    name: 'the witness',
    isDone: ({ f }) => f.quennaFaked,
    deeds: `
      at quenna if mugOnDesk
      at quenna if mugBack
      at quenna if !mugTaken
      use mug if mugOnDesk
      at vottle if has mug
      mug > ketchup if has mug
      at quenna
      kmug > desk if has kmug
      talk quenna`,
  },
  {
    name: 'the hold-up',
    isDone: ({ f }) => f.wembricCaught,
    deeds: 'at office\ntalk wembric\nsay hands\nsay show',
  },
  { name: 'the closet', isDone: ({ f }) => f.wembricCloset, deeds: 'at office\ntalk wembric\nsay closet' },
  { name: 'the lever', isDone: ({ f }) => f.armTaken, deeds: 'at playland\nuse whack\ndrive' },
  {
    name: 'ten million',
    isDone: ({ f, inv }) => f.meatGot || inv.includes('sack'),
    deeds: 'at casino\narm > bandit if !armBack\nuse bandit',
  },
  { name: 'the sandwich', isDone: ({ f }) => f.meatGot, deeds: 'at office\nsack > hole' },
  {
    name: 'three jobs',
    isDone: ({ f }) => f.meatDone && f.quennaDone,
    deeds: 'at backroom\nsandwich > pabbet if has sandwich',
  },
  {
    name: 'the induction',
    isDone: ({ f }) => f.inducted,
    deeds: 'at backroom\nlook monitors if !sawCam\ntalk pabbet\nsay ready',
  },
  { name: 'the chase', isDone: ({ f }) => f.chaseWon, deeds: 'at street\nuse car\ndrive' },
  { name: 'a tool', isDone: ({ f }) => f.screwTaken, deeds: 'at factory\nuse tools' },
  {
    name: 'a green voice',
    isDone: ({ f }) => f.voiceTaken,
    deeds: 'at office\nuse closet if !closetOpen\nscrewdriver > closetBear',
  },
  { name: 'the order', isDone: ({ f }) => f.hypnoOn, deeds: 'at factory' },
  { name: 'fire', isDone: ({ f }) => f.bossPanic, deeds: 'gun > plimb if !hypnoFree\nvoicebox > line' },
  { name: 'a small boss', isDone: ({ f }) => f.bossOut, deeds: 'screwdriver > borrel' },
  { name: 'a loud town', isDone: ({ ended }) => ended, deeds: 'use hbear if !bearTaken\nfirebear > hopper' },
];

export const solved: Solved = { ep: fumblecrate, routes, steps };

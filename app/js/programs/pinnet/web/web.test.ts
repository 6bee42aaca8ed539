/*
 * Checks how addresses are recognised, what is said on the video site's pages, how comments are
 * drafted, and that a hidden assistant stays silent. The tests share the one appPinnet and the
 * objects on window, so the hooks reset both around each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ZevvoNeighbour } from '#shell/neighbours/zevvo.ts';
import { siteHosts } from '#shell/sites/hosts.ts';
import { appPinnet } from '../pinnet.ts';
import { onLumewayDownloaded } from './lumeway.ts';
import { identifySkyglassPageKey, scrollSkyglassSection } from './skyglass.ts';
import { onZevvoComment, zevvoDraftComment, zevvoReaction } from './zevvo.ts';

/**
 * Reads the balloon as plain text, so markup in a message does not show up in the comparison.
 */
const says = () => appPinnet.balloon.querySelector('.pinnet-text')?.textContent ?? '';
beforeEach(() => {
  appPinnet.show({ instant: true });
  appPinnet.hideBalloon();
});
// The tests put fake sites on window; left there, they would answer in the next test.
afterEach(() => {
  delete window.zevvoSite;
  delete window.lumewaySite;
});

const home = `https://${siteHosts.pellory}/pellory`;
const pages = [
  [`${home}/?x=download`, 'pellory-download'],
  [`${home}#download`, 'pellory-download'],
  [`${home}/index.html#download`, 'pellory-download'],
  [`${home}/orvane.zip`, 'pellory-download'],
  [`${home}?x=1`, 'pellory'],
  [home.toUpperCase(), 'pellory'],
  [`${home}s`, undefined],
  ['about:blank', undefined],
  ['', undefined],
] as const;
test.each(pages)('the real page %s', (address, key) => expect(identifySkyglassPageKey(address)).toBe(key));

test('without a page there is nothing to scroll to', () => expect(scrollSkyglassSection('x')).toBe(false));

/**
 * The title carries markup on purpose: it must come out escaped in the balloon and untouched in a
 * text field.
 */
const video = { id: 'a1', title: '<b>Слон</b>', channel: 'Zoo' };
const siteShowing = (page: string, user = ''): ZevvoNeighbour => ({
  videos: [video],
  channels: { zoo: { name: 'Зоопарк' } },
  state: { user },
  // The channel is spelled zoo, Zoo and ZOO in this fake, so finding it proves that case is
  // ignored.
  route: () => ({ page, params: { v: 'a1' }, user: 'ZOO' }),
  video: (id) => (id === 'a1' ? video : undefined),
});
/**
 * Page, user and expected text; undefined means that nothing is said, as on the login page once
 * somebody is logged in.
 */
const shown = [
  ['home', '', 'Zevvo'],
  ['watch', '', '&lt;b&gt;Слон&lt;/b&gt;'],
  ['user', '', 'Зоопарк'],
  ['login', '', 'Пароль никому не говорите'],
  ['login', 'me', undefined],
  ['browse', '', undefined],
] as const;
test.each(shown)('the video page %s, user «%s»', (page, user, text) => {
  const said = zevvoReaction(siteShowing(page, user))?.text;
  if (text) expect(said).toContain(text);
  else expect(said).toBeUndefined();
});

test('a comment is drafted for those who may write it, and a formal one is noticed', () => {
  const field = document.createElement('textarea');
  field.className = 'zv-comment-text';
  document.body.append(field);
  // With no user the field stays empty and a login is offered instead.
  zevvoDraftComment(siteShowing('watch'), video);
  expect(field.value).toBe('');
  expect(says()).toContain('Открыть вход?');
  window.zevvoSite = siteShowing('watch', 'me');
  zevvoDraftComment(window.zevvoSite, video);
  expect(field.value).toBe('Здравствуйте, Зоопарк!\nСпасибо за видео «<b>Слон</b>».\nС уважением, me');
  // The untouched draft holds the formal closing, which selects the first of the two replies.
  onZevvoComment(video, field.value);
  expect(says()).toContain('Письмо ушло!');
  onZevvoComment(video, 'класс');
  expect(says()).toContain('Комментарий опубликован!');
  field.remove();
});

test('a finished download is told only to those who can hear it', () => {
  const openSetup = vi.fn();
  window.lumewaySite = { openSetup };
  // The first call comes while he is hidden and must leave no text behind; the second, after
  // show(), must bring the button.
  appPinnet.hide({ instant: true });
  onLumewayDownloaded();
  appPinnet.show({ instant: true });
  expect(says()).toBe('');
  onLumewayDownloaded();
  appPinnet.balloon.querySelector<HTMLElement>('.pinnet-options button')?.click();
  expect(openSetup).toHaveBeenCalled();
});

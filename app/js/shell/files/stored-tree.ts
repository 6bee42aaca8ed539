import { cutDeeper } from '../../lib/records.ts';
import { writeText } from '../../lib/stored.ts';
import { storageIsSafe } from '../safe-storage.ts';
import { adopt } from './adopt.ts';
import type { LargeContents } from './large-contents.ts';
import type { FileNode } from './node.ts';

/** Stands in the stored tree where a record's large content was. */
interface Reference {
  id: string;
  /** The content was not yet safe when the tree was written: without it, the file falls back to `before`. */
  unsafe?: true;
  before?: Form;
}
/** What the stored tree says of a content: the text itself, or where it lies. */
type Form = string | Reference;

interface WithContent {
  content?: unknown;
  largeContent?: Reference;
}

export const storageKey = 'orvane_vfs_data';
const asideKey = `${storageKey}_unreadable`;
/** In records within each other, two for each folder: what lies deeper no hand has made. */
const deepest = 1000;
const largeText = 32_768;
const largeData = 16_384;
/** What fits on the disk besides the tree, in characters. All of it is in memory and read at each start. */
const defaultRoom = 64_000_000;
const firstPause = 5_000;

const isLarge = (content: string): boolean =>
  content.length > largeData && (content.length > largeText || content.startsWith('data:'));

const isRecord = (value: unknown): value is WithContent => typeof value === 'object' && value !== null;

/**
 * The disk as it is kept: the tree with all short contents as one text in web storage, written at once; large contents
 * follow into their database. Until they have arrived there, the tree also says what their files held before.
 */
export class StoredTree {
  private readonly contents: LargeContents;
  private readonly onTrouble: (isOver: boolean) => void;
  private readonly room: number;
  private readonly forms = new WeakMap<object, Form>();
  private used = new Set<string>();
  private hasUnsafe = false;
  private isUnsettled = false;
  private settling: Promise<void> | undefined;
  private pause = firstPause;

  /** `onTrouble` is called when large contents could not be written, and when a later try has succeeded. */
  constructor(contents: LargeContents, onTrouble: (isOver: boolean) => void = () => {}, room = defaultRoom) {
    this.contents = contents;
    this.onTrouble = onTrouble;
    this.room = room;
  }

  static needsContents(): boolean {
    return localStorage.getItem(storageKey)?.includes('"largeContent":{') ?? false;
  }

  /** The stored tree; nothing on a fresh machine, and after one that could not be read was set aside. */
  load(): FileNode | undefined {
    const text = localStorage.getItem(storageKey);
    if (text === null) return undefined;
    try {
      const tree = JSON.parse(text);
      if (!isRecord((tree as FileNode | null)?.children)) throw new Error('It is no tree');
      cutDeeper(tree, deepest);
      if (text.includes('"largeContent"')) this.fill(tree);
      return tree;
    } catch (error) {
      console.error('The stored disk could not be read and was set aside', error);
      this.setAside(text);
      return undefined;
    }
  }

  private setAside(text: string): void {
    let key = asideKey;
    for (let count = 2; localStorage.getItem(key) !== null; count++) key = `${asideKey}_${count}`;
    localStorage.removeItem(storageKey); // First, or there may be no room for the copy.
    writeText(key, text);
  }

  /**
   * Brings the live tree into line with one that another window of this machine has stored. Large contents that are
   * still on their way come with its next one; until then their records wait, so that no save here forgets them. Answers
   * false when there is a newer tree by now.
   */
  async follow(root: FileNode, text: string): Promise<boolean> {
    const tree = JSON.parse(text) as FileNode;
    const used = new Set<string>();
    const coming = new Set<string>();
    JSON.stringify(tree, (_key, value) => {
      if (!isRecord(value) || !value.largeContent) return value;
      note(value.largeContent, used);
      if (value.largeContent.unsafe) coming.add(value.largeContent.id);
      return value;
    });
    this.contents.forgetAllBut((id) => used.has(id)); // The other window has freed their room.
    if ([...used].some((id) => !coming.has(id) && this.contents.get(id) === undefined)) await this.contents.read();
    if (localStorage.getItem(storageKey) !== text) return false;
    this.used = used;
    adopt(root, tree);
    this.fill(root, ({ id }) => this.contents.get(id));
    return true;
  }

  /** Puts the large contents that are known by now into the records that wait for them. */
  fill(value: unknown, resolve = (form: Reference) => this.resolve(form)): void {
    if (!isRecord(value)) return;
    if (value.largeContent && value.content === undefined) {
      note(value.largeContent, this.used);
      const content = resolve(value.largeContent);
      if (content !== undefined) {
        this.forms.set(value, value.largeContent);
        value.content = content;
        delete value.largeContent;
      }
    }
    for (const inner of Object.values(value)) if (isRecord(inner)) this.fill(inner, resolve);
  }

  private resolve(form: Form): string | undefined {
    if (typeof form === 'string') return form;
    const content = this.contents.get(form.id);
    if (content !== undefined || !form.unsafe || !this.contents.isRead) return content;
    return form.before === undefined ? '' : this.resolve(form.before);
  }

  /** A new record takes the place of an old one: until its content is safe, the old content is kept. */
  replace(old: FileNode, next: FileNode): void {
    const form = this.forms.get(old);
    if (form !== undefined) this.forms.set(next, form);
  }

  /** Answers whether the tree is kept. Refused, it leaves everything as it was. */
  save(root: FileNode): boolean {
    const used = new Set<string>();
    const forms = new Map<object, Form>();
    const text = JSON.stringify(root, (_key, value) => this.toStored(value, used, forms));
    if (this.sizeOf(used) > this.room || !writeText(storageKey, text, { quietly: true })) {
      this.contents.forgetAllBut((id) => this.used.has(id));
      return false;
    }
    for (const [record, form] of forms) this.forms.set(record, form);
    const hasReleased = [...this.used].some((id) => !used.has(id));
    this.used = used;
    this.hasUnsafe = [...used].some((id) => this.contents.get(id) !== undefined && !this.contents.isSafe(id));
    if (hasReleased || this.hasUnsafe) this.settle(root);
    return true;
  }

  private toStored(value: unknown, used: Set<string>, forms: Map<object, Form>): unknown {
    if (!isRecord(value)) return value;
    const { content } = value;
    if (typeof content !== 'string') {
      if (value.largeContent) note(value.largeContent, used);
      return value;
    }
    if (!isLarge(content)) {
      forms.set(value, content);
      return value;
    }
    const largeContent = this.referTo(content, value);
    note(largeContent, used);
    forms.set(value, largeContent);
    return { ...value, content: undefined, largeContent };
  }

  private referTo(content: string, record: object): Reference {
    const id = this.contents.idOf(content);
    if (this.contents.isSafe(id)) return { id };
    const before = this.lastSafe(this.forms.get(record));
    return { id, unsafe: true, ...(before !== undefined && { before }) };
  }

  private lastSafe(form: Form | undefined): Form | undefined {
    if (form === undefined || typeof form === 'string') return form;
    return this.contents.isSafe(form.id) ? { id: form.id } : form.before;
  }

  private sizeOf(ids: Iterable<string>): number {
    let size = 0;
    for (const id of ids) size += this.contents.get(id)?.length ?? 0;
    return size;
  }

  /** Large contents are still on their way: who leaves now finds what their files held before. */
  get isUnsafe(): boolean {
    return this.hasUnsafe;
  }

  /** Resolves when everything saved so far is safe, or was reported as trouble. */
  settled(): Promise<void> {
    return this.settling ?? Promise.resolve();
  }

  private settle(root: FileNode): void {
    this.isUnsettled = true;
    this.settling ??= this.writeContents(root).finally(() => {
      this.settling = undefined;
    });
  }

  private async writeContents(root: FileNode): Promise<void> {
    try {
      do {
        await this.contents.write(this.used);
        if (this.hasUnsafe) this.save(root); // The tree need no longer say what the files held before.
        this.isUnsettled = this.hasUnsafe;
        const { used } = this;
        await storageIsSafe(); // Or a power cut would bring back a tree whose contents are gone.
        // A tree that was set aside may still be rescued, with its contents.
        if (localStorage.getItem(asideKey) === null) {
          await this.contents.sweep((id) => used.has(id) || this.used.has(id));
        }
      } while (this.isUnsettled);
      if (this.pause !== firstPause) this.onTrouble(true);
      this.pause = firstPause;
    } catch (error) {
      console.error('Large contents could not be written', error);
      if (this.pause === firstPause) this.onTrouble(false);
      setTimeout(() => this.settle(root), this.pause);
      this.pause = Math.min(this.pause * 2, 300_000);
    }
  }
}

function note(form: Form | undefined, used: Set<string>): void {
  if (form === undefined || typeof form === 'string') return;
  used.add(form.id);
  note(form.before, used);
}

/** A help topic in the language in use. */
export interface Topic {
  id: string;
  programs?: readonly string[] | undefined;
  title: string;
  keywords: string[];
  /** Markup. */
  content: string;
}

interface IndexEntry {
  term: string;
  topic: Topic;
}

/**
 * A tag becomes a space, not nothing, so that the words of two neighbouring table cells do not run
 * together into one.
 */
const textOf = ({ title, keywords, content }: Topic) =>
  [title, ...keywords, content.replace(/<[^>]*>/g, ' ')].join(' ').toLowerCase();

/**
 * Matches the whole question as one piece of text, anywhere in the title, keywords or content, and
 * keeps the order of the topics given.
 */
export function findTopics(topics: readonly Topic[], question: string): Topic[] {
  const wanted = question.trim().toLowerCase();
  // Every text includes the empty string, so without this check a blank question would return all
  // topics.
  return wanted ? topics.filter((topic) => textOf(topic).includes(wanted)) : [];
}

/** Every keyword, by the alphabet. */
export function indexOf(topics: readonly Topic[]): IndexEntry[] {
  // A topic with three keywords yields three entries that share the same topic object.
  const entries = topics.flatMap((topic) => topic.keywords.map((term) => ({ term, topic })));
  // The sort works in place, but on the array that flatMap has just made, so the caller's topics
  // keep their order.
  return entries.sort((one, other) => one.term.localeCompare(other.term));
}

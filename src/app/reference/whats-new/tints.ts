export type Impact = 'high' | 'medium' | 'low';

export function impactClass(level?: string): Impact {
  return level === 'High' ? 'high' : level === 'Medium' ? 'medium' : 'low';
}

const says = (urgency: string | undefined, word: string) => (urgency ?? '').toLowerCase().includes(word);

/** On a card what has to be done within a month stands out. */
export function cardUrgencyClass(urgency?: string): 'immediate' | 'soon' | 'routine' {
  return says(urgency, 'immediate') ? 'immediate' : says(urgency, '30') ? 'soon' : 'routine';
}

/** In the update itself what has to be done at all is told from what is only to be known. */
export function urgencyClass(urgency?: string): 'immediate' | 'routine' | 'awareness' {
  return says(urgency, 'immediate') ? 'immediate' : says(urgency, 'routine') ? 'routine' : 'awareness';
}

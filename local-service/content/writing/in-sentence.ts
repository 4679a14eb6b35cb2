const properNames =
  /^(Addison|Alzheimer|Bell|Crohn|Clostridioides|Graves|Guillain|Helicobacter|Kawasaki|Lewy|Ménière|Parkinson|Reye|Stevens|Wernicke|Wilson)\b/;

/** A heading's words within a sentence: "Heart failure" becomes "heart failure", "COPD" and "Parkinson disease" stay. */
export const inSentence = (words: string) =>
  /^[A-Z][a-z-]/.test(words) && !properNames.test(words) ? words[0].toLowerCase() + words.slice(1) : words;

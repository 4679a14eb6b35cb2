/*
 * Turns a text into a narrower, more uniform wording by running ordered lists of pattern
 * replacements over it. `inFull` picks the lists by the script it finds: the English one, then the
 * Persian one, then the one for fractions and cell counts. Each replacement works on what the one
 * before it left, so a later pattern may depend on words that an earlier one wrote, and moving an
 * entry can change results. Many Persian comparisons end as signs such as ≼ and ≻, which are keys
 * of `meanings` in signs.ts. The patterns expect lower case Latin letters and ASCII digits.
 */
import { persianLess, persianMore } from './signs';

/**
 * The pattern needs the g flag, or just its first match would be replaced. `replace` starts a
 * global pattern from the beginning, so these shared objects carry nothing over from one text to
 * the next. A function gets the whole match first and then the groups. A group that took no part
 * arrives as undefined in spite of its type, which is why some functions give a default or use
 * `||`.
 */
export type Step = [found: RegExp, written: string | ((...found: string[]) => string)];

/**
 * Folds the steps from left to right. One step goes over the text once and doesn't look again at
 * what it wrote, but the next step sees it. The cast satisfies the overloads of `replace`, which
 * don't accept the union of string and function; at run time a function is still called as one.
 * With no steps the text comes back unchanged.
 */
export const apply = (text: string, steps: readonly Step[]) =>
  steps.reduce((changed, [found, written]) => changed.replace(found, written as string), text);

/**
 * A single-character fraction starts with the point because it is put right behind the whole
 * number before it: "2½" gives "2" and ".5", so "2.5", and a lone "½" gets a 0 in front. The forms
 * with a slash replace their whole match, so they bring their own 0. Thirds are rounded to six
 * places, so two of them don't add up exactly to "⅔".
 */
const parts: Readonly<Record<string, string>> = {
  '½': '.5',
  '¼': '.25',
  '¾': '.75',
  '⅓': '.333333',
  '⅔': '.666667',
  '1/2': '0.5',
  '1/4': '0.25',
  '3/4': '0.75',
  '1/3': '0.333333',
  '2/3': '0.666667',
};

/**
 * Stands behind the number, in the patterns of `aroundNumber`. It can be shorter than
 * `persianMore` because the `withNumber` steps run first and turn the other adjectives into
 * «بیشتر»: «از 5 میلی متر کلفت تر» becomes «از 5 میلی متر بیشتر» and then «≻ 5 میلی متر». So
 * «بیشتر» has to stay in this list.
 */
const more = '(?:بیشتر|بالاتر|فراتر|تجاوز)';
/**
 * The counterpart for «کمتر», which the `withNumber` steps write in the same way. Where the
 * comparison stands before its number, the patterns take `persianLess` instead.
 */
const less = '(?:کمتر|پایین ?تر)';
/**
 * The order counts as well as the words: the step for «سه دهه» finds the value by position, here
 * index 2, so 10 * (2 + 1) = 30 «سال». A word put in between would shift the values behind it.
 * Like the next three lists, this is a bare alternation, so a pattern has to put it in a group.
 */
const ones = 'یک|دو|سه|چهار|پنج|شش|هفت|هشت|نه';
/**
 * «ده» is left out because these words, like the hundreds, can be joined by «و» to a smaller
 * number, while eleven to nineteen are words of their own in `anyNumber`. «هفتادوپنج» is split
 * into «هفتاد و پنج» by this list.
 */
const tens = 'بیست|سی|چهل|پنجاه|شصت|هفتاد|هشتاد|نود';
/**
 * «صد» and «یکصد» are both 100. Joined numbers may start with these too: «صدوبیست» becomes «صد و
 * بیست».
 */
const hundreds = 'صد|یکصد|دویست|سیصد|چهارصد|پانصد|ششصد|هفتصد|هشتصد|نهصد';
/**
 * Some words are the beginning of others further on, such as «هفت» of «هفتاد» and «یک» of «یکصد»,
 * and an alternation tries the earlier one first. A pattern that uses this list therefore needs a
 * condition on what follows, such as `(?!\\p{L})`, to make the engine go on to the longer word.
 */
const anyNumber = `${ones}|ده|یازده|دوازده|سیزده|چهارده|پانزده|شانزده|هفده|هجده|نوزده|${tens}|${hundreds}|هزار`;
/**
 * Negative verbs that turn a comparison round: not being more is being at most. The leading space
 * belongs to the pattern, so this has to be put directly behind the comparing word. «نباشد» must
 * stay, since an earlier step writes it: «از 5 نگذرد» becomes «از 5 بیشتر نباشد» and then «≼ 5».
 */
const deniedBehind =
  ' (?:نباشد|نشود|نکند|نرود|نگردد|نیست|نکنید|ندهید|نیا(?:ید|مد)|(?:ادامه |طول )?(?:نیابد|نکشد|نماند|نگذرد)|ن(?:نوش|خور|زن)(?:ید|د|ند))';
/** Not «نباید به کودکان کمتر از ۱۶ سال داده شود». */
const noGroup = '(?! \\S+ (?:سال|ماه|کیلو))';
/** Neither «کوچک‌تر از ۵ میلی‌متر بیشتر» nor «پس از ۵ روز بیشتر» compares the number twice. */
const notCompared = '(?<!(?:تر|بیش|پیش|پس|قبل|بعد) )';
/** A number, what it counts, and the words behind them. */
const withNumber = (before: string, behind: string) =>
  new RegExp(
    `(?<!\\p{L})${notCompared}${before} ((?:هر \\S+ )?(?:\\d|(?:${anyNumber}|نیم|نصف)(?!\\p{L}))(?:(?! از )[^.؛،;]|\\.(?=\\d)){0,40}?) ${behind}(?!\\p{L}| از)`,
    'gu',
  );
/**
 * Finds «از», an amount and then the comparison, with the amount as its group. The amount is as
 * short as possible, 40 characters at most, and doesn't cross a comma or the end of a sentence,
 * though the point in 2.5 is let through because a digit follows. The comparison may not follow
 * «یا», «و» or «به», since "5 or more" is matched by other phrases in signs.ts, nor have «از»
 * behind it, which starts the other word order. Some steps put the `source` of this pattern behind
 * a group of their own, and there the amount is `$2`.
 */
const aroundNumber = (comparison: string) =>
  new RegExp(`(?<!\\p{L})${notCompared}از ((?:[^.؛،;]|\\.(?=\\d)){1,40}?) (?<!(?:یا|و|به) )${comparison}(?!\\p{L}| از)`, 'gu');

/**
 * The other word order, with the comparison before the number and the denial behind it: «بیشتر از
 * 3 میلی متر نیست» becomes «≼ 3 میلی متر». Between number and verb there is room for one unit,
 * with or without a separate prefix such as «میلی», so that a negative verb further on isn't taken
 * for a denial of this number. The verb is dropped because the sign already holds its meaning;
 * left in, it would deny the limit a second time.
 */
const deniedNumber = (comparison: string) =>
  new RegExp(
    `(?<!\\p{L})${comparison} از ((?:\\d|یک|دو|سه|چهار|پنج|شش|هفت|هشت|ده|دوازده)\\S* (?:(?:میلی|سانتی|کیلو|میکرو|نانو) )?[^\\s،؛;]+)${deniedBehind}(?!\\p{L})`,
    'gu',
  );

/** "The second decade of life", «دههٔ دوم یا سوم». */
const decades = 'first|second|third|fourth|fifth|sixth|seventh|eighth|ninth'.split('|');
/**
 * Has to keep the order of the English list, because `yearsOf` reads the decade from the position
 * in whichever list it is given.
 */
const persianDecades = 'اول|دوم|سوم|چهارم|پنجم|ششم|هفتم|هشتم|نهم'.split('|');
/**
 * The first decade is at index 0 and covers 0 to 10, so the range starts at ten times the index of
 * `first` and ends at ten times one more than that of `last`. "Second or third decade" has the
 * indexes 1 and 2 and gives "10 to 30 years". With a single decade the second group is undefined,
 * the default repeats `first`, and "second decade" gives "10 to 20 years". Names must come from
 * the list, as those captured by the callers' patterns do: an unknown one would count as -1.
 * Persian texts get the same English words.
 */
const yearsOf = (names: readonly string[], first: string, last = first) =>
  `${10 * names.indexOf(first)} to ${10 * (names.indexOf(last) + 1)} years`;

/**
 * Words that may be written together with the number before them. The first Persian step looks for
 * them without consuming them and puts a space in between, so «دوساله» becomes «دو ساله». That
 * step has two exceptions: «یکباره» stays one word, and «سیروز» isn't split into «سی» and «روز»,
 * although both are in these lists.
 */
const counted = 'سال|ماه|روز|هفته|ساعت|دقیقه|ثانیه|برابر|بار|نوبت|دوز|درصد|میلی|سانت|کیلو|گرم|لیتر|واحد|نفر|قرص|قطره|امتیاز|درجه';

/**
 * A number in digits or words, with up to five words behind it, as few as the rest of the pattern
 * allows. It has no capturing group, so the group around it remains `$1`. In «20 درجه زیر صفر» it
 * takes «20 درجه», which gives «منفی 20 درجه»; otherwise signs.ts would read the «زیر» as "less
 * than".
 */
const amount = `(?:\\d[\\d.]*|(?:${anyNumber}|نیم|نصف)(?!\\p{L}))(?: [^ .،؛]+){0,5}?`;

/**
 * These steps suit both languages and run last. The first puts spaces around its result to keep
 * the number apart from letters beside it. The second leaves "grade 3/4" alone, where the slash
 * stands between two grades, and a match without an entry, such as "2/4", is written back as it
 * was. A litre is a million microlitres, so 10^9 a litre is a thousand a microlitre, and the count
 * in front can stay as it is: "150 x10^9/l" keeps its 150.
 */
const shortForms: Step[] = [
  [/(\d*) ?([½¼¾⅓⅔])/g, (_all, whole, part) => ` ${whole || 0}${parts[part]} `],
  [/(?<![\d./]|(?:grade|stage|type|درجه|مرحله|نوع) )[123]\/[234](?![\d./])/g, (part) => parts[part] ?? part],
  // Blood cells are also counted in thousands a microlitre.
  [/ ?[x×] ?10\^9 ?(?:\/|per|در|بر) ?(?:l|lit(?:re|er)|لیتر)(?!\p{L})/gu, ' هزار در میکرولیتر'],
  [/\balternate (?=روز|هفته|ماه)/g, 'every 2 '],
];
/**
 * Spelling comes first, so the later patterns need just one form of a word. Several steps feed
 * others further down. "Their 30s" becomes "the fourth decade" and then "30 to 40 years"; "q24h"
 * becomes "every 24 hours" and then "daily"; "shouldn't be thicker than 3 mm" first gets its "not"
 * and then becomes "should be not thicker than 3 mm", which signs.ts can read as one phrase. The
 * ordinal "second" is rewritten to "secondly" only after the steps for decades and "every second",
 * which would no longer recognise it.
 */
const englishForms: Step[] = [
  // Both ways to write English.
  [/[ao]e(?=m[aio]|s(?:th|op|tr|ar)|d[ei]|c[aeou]|t(?:us|al)|liac|a\b)/g, 'e'],
  [/(?<=\b(?:tum|col|lab|od|behavi|fav|vap|rum|hum|rig))our/g, 'or'],
  [/\b(fib|lit|cent|tit|cat)re(?=s?\b)/g, '$1er'],
  [
    /\b(?:fail(?:s|ed)? to|do(?:es)? not|did not) (?:reach|meet) (?=(?:the )?(?:[a-z]+ )?(?:level|amount)s?\b)/g,
    'have less than ',
  ],
  [/\b(?:refus|fail)(?:s|es|ed)? to\b/g, 'not'],
  [/\bunless\b/g, 'if not'],
  [/\bteens or twenties\b/g, 'second or third decade'],
  [/\b(?:their|his|her) ([1-8])0'?s\b/g, (_all, tens) => `the ${decades[Number(tens)]} decade`],
  [
    new RegExp(`(?:the )?(${decades.join('|')})(?: (?:or|and|to) (${decades.join('|')}))? decades?\\b`, 'g'),
    (_all, first, last) => yearsOf(decades, first, last),
  ],
  [
    /\b(a|one|two|three|four|five) decades?\b/g,
    (_all, some) => `${10 * Math.max(1, 'one two three four five'.split(' ').indexOf(some) + 1)} years`,
  ],
  [/\b(under|over)[- ]?(\d+)s\b/g, '$1 $2 years'],
  // "The 1990s" are the nineties.
  [/\b(?:19|20)(\d0)'?s\b/g, '$1'],
  [/\bq\.? ?(\d+(?: ?- ?\d+)?) ?h(?:ours?|rs?)?\b/g, 'every $1 hours'],
  [/\b(long|short|rapid|fast)-acting\b/g, '$1acting'],
  [/\bq\.?d\b/g, 'daily'],
  [/\bpercentage points?\b/g, 'percent'],
  [/\bnocte\b/g, 'nightly'],
  [/\bmane\b/g, 'every morning'],
  [/\b(?:dozens|tens|scores) of (?=times)/g, 'many '],
  // A fever, and no catheter.
  [/(?<=\b(?:9\d|10\d)(?:\.\d)?) ?f\b/g, '°f'],
  [/\bq\.?o\.?d\b/g, 'every 2 days'],
  [/\bb\.?i\.?d\b|\bbd\b/g, 'twice daily'],
  [/\bt\.?i\.?d\b|\btds\b/g, 'three times daily'],
  [/\bq\.?i\.?d\b|\bqds\b/g, 'four times daily'],
  [/([a-z]{3,5}|\d)-?fold\b/g, '$1 fold'],
  [/\b(?:every (?:other|second)(?=[- ][a-z]|[.,;]|$)|alternate(?=[- ][a-z]))[- ]?/g, 'every 2 '],
  [new RegExp(`\\bevery (${decades.slice(2).join('|')})(?= [a-z])`, 'g'), (_all, place) => `every ${decades.indexOf(place) + 1}`],
  [/\b(?:a )?quarter of an hour\b/g, '15 minutes'],
  [/\buntil (?=(?:the )?(?:age (?:of )?)?\d)/g, 'within '],
  [/(?<=\b(?:first|second|third|last|final) )(?:three|3) months(?= of (?:the |a |her |your )?pregnancy)/g, 'trimester'],
  [/\b1st\b/g, 'first'],
  [/\b2nd\b/g, 'secondly'],
  [/\b3rd\b/g, 'third'],
  // No unit of time.
  [/(?<!\d|\d |\/|\bper |\beach |\bevery |\bone )\bsecond(?= [a-z]|-)/g, 'secondly'],
  [/\b(?:weight loss|loss of weight|(?:lose|loses|losing|lost) weight)\b/g, 'weight reduction'],
  [/\bwithout warning\b/g, 'suddenly'],
  [/\b(?:without delay|(?:straight|right) ?away)\b/g, 'immediately'],
  // The body mass index is mostly said without its unit.
  [/(?<=\d) ?kg ?\/ ?m\^?2/g, ''],
  // The gauge of a needle.
  [
    /(?<=\b(?:needle|cannula|catheter)s?\b.{0,20}\b[1-3]\d) ?g\b|(?<=\b[1-3]\d) ?g\b(?=.{0,25}\b(?:needle|cannula|catheter))/g,
    '',
  ],
  // Hounsfield units.
  [/(?<=\d ?)hu\b/g, 'units'],
  [/\b(?:com|came|go|went|bring|brought)[a-z]* down\b/g, 'fall'],
  [/\bout of proportion\b/g, 'disproportionate'],
  [/\babove all\b/g, 'chiefly'],
  // A planned event may follow: "a test within a week of surgery".
  [
    /\bwithin ([^.;,]{1,25}?(?:second|minute|min|hour|h|day|week|month|year)s?) of (?!(?:the |an? )?(?:start|begin|surg|op|proc|treat|bed|sleep|meal))/g,
    'within $1 after ',
  ],
  [/\bfortnightly\b/g, 'every 2 weeks'],
  [/\b(?:half|semi|bi)[ -]?(?:yearly|annual(?:ly)?)\b/g, 'every 6 months'],
  [/\bbiennial(?:ly)?\b/g, 'every 2 years'],
  [/\bfortnight\b/g, '2 weeks'],
  [/\b(?:every|each|per) decade\b/g, 'every 10 years'],
  [/\bevery 24 ?h(?:ours?|rs?)?\b/g, 'daily'],
  [/\b1 (?=(?:in|of|out of) (?:every )?\d)/g, 'one '],
  [/\b(?:doubles|doubled|doubling|double(?= (?:the|this|that|your|his|her|their|its|it)\b))\b/g, '2 fold'],
  [/\b(?:triples|tripled|tripling|triple(?= (?:the|this|that|your|his|her|their|its|it)\b))\b/g, '3 fold'],
  [/n['’]t\b/g, ' not'],
  [/\bless (?:common(?:ly)?|frequent(?:ly)?)\b(?! than)/g, 'rarely'],
  [/\bless often\b/g, 'less'],
  [
    /\blower (?=lobe|limb|leg|back|eyelid|lip|jaw|extremit|respir|quadrant|abdom|pole|third|half|part|end|motor|urin)/g,
    'inferior ',
  ],
  [/\bupper (?=lobe|limb|back|eyelid|lip|jaw|extremit|respir|quadrant|abdom|pole|third|half|part|end|motor|urin)/g, 'superior '],
  [/\bupper (?=arms?\b)/g, ''],
  [/\b((?:\d[\d.]*|one|two|three|four|five|six) [a-z]+(?: (?:a|per|each) [a-z]+)?) at (most|least)\b(?! \d)/g, 'at $2 $1'],
  [/(?<=[a-z])-rich\b/g, ' high'],
  [/\bupside down\b/g, 'inverted'],
  // No directions.
  [/\bright (?=(?:angles?|after|before|now|dose|amount|time|way|size)\b)/g, ''],
  [
    /(?<=\b(?:speed|dry|make|take|follow|use|clear|end|set|break|cover|cough|bring|warm|wake|give|grow|build|back|heat|mix|sit|stand)(?:s|ing)?) up\b(?! to\b)/g,
    '',
  ],
  [/\bnon-(?=[a-z]{4})/g, 'non'],
  [/\bwhether or not\b/g, 'whether'],
  [/(?<=[a-z]{3})['’]s(?= [a-z])/g, ''],
  [/\bbreath(?:e|es|ing) out\b/g, 'exhaling'],
  [/\bbreath(?:e|es|ing) in(?= ?(?:[.,;]|$|and|than|or|deep|slow))/g, 'inhaling'],
  [/\b(?:more slowly|less (?:quickly|rapidly))(?= than)/g, 'slower'],
  [/\bmore (?:quickly|rapidly)(?= than)/g, 'faster'],
  // How soon and how fast are the same in Persian, and no numbers.
  [
    /\b(faster|slower|earlier|sooner|later|wider|narrower|thicker|thinner|deeper|stronger|weaker|heavier|lighter) than(?= [a-z])(?! (?:about |a |an )?(?:one|two|three|four|five|six|ten|hour|day|week|month|year))/g,
    '$1 ≶',
  ],
  [/\bloss of consciousness\b/g, 'unconsciousness'],
  [/\b(?<=(?:should|must|to) )fast\b/g, 'be fasting'],
  [/\bnil by mouth\b/g, 'nothing by mouth'],
  [/\b(?:stay|keep|kept) away\b/g, 'protected away'],
  // What stays, and no side.
  [/(?<=\b(?:be|is|are|was|were|been|being|has|have|had) )left(?! ?-| (?:sid|and|or|later))/g, 'leave'],
  // "Posterolateral".
  [
    /\b(anter|poster|infer|super|supr|medi)o-?(?=(?:lateral|medial|inferior|superior|anterior|posterior))/g,
    (_all, side) => `${side === 'medi' ? 'medial' : `${side}ior`} `,
  ],
  [/\b(?:counter|anti)-?clockwise\b/g, 'counterclockwise'],
  // "Should not be thicker than 3 mm".
  [
    /\bnot ((?:[a-z]+ ){1,6}?)(more|higher|greater|longer|larger|later|thicker|wider|less|fewer|lower|shorter|smaller|earlier|sooner) than(?= (?:about )?(?:\d[\d.]*|two|three|four|five|six|seven|eight|ten|twelve)[ -])/g,
    '$1not $2 than',
  ],
  [/\bblood loss(?:es)?\b/g, 'bleeding'],
  [/\b(?:switch|turn)(?:e[ds]|s|ing)? (on|off)\b/g, 'switched$1'],
  [/\bturn(?:ed|s|ing)? up\b/g, 'raised'],
  [/\bturn(?:ed|s|ing)? down\b/g, 'lowered'],
  [/\b(?:tak(?:e|es|en|ing)|took|wip(?:e|es|ed|ing)|peel(?:s|ed|ing)?)((?: (?:it|them))?) (?:off|out)\b/g, 'remove$1'],
  [/\bcarry on\b/g, 'continue'],
  [/\bbr(?:eaks?|eaking|oken|oke) down\b/g, 'breakdown'],
  [/\bshort(?:ness)? of breath\b/g, 'breathless'],
  [/\blast (?=time|night|week|month|year)/g, 'previous '],
  [/\bface down\b/g, 'prone'],
  [/\bface up\b/g, 'supine'],
  [/(?<=\b(?:on|to|towards?) )the side of\b/g, 'the same side of'],
  [/\bas well(?: as)?\b/g, 'and'],
  [/\bat all\b/g, ''],
  [/\bcosts? less\b/g, 'is cheaper'],
  [/\bcosts? more\b/g, 'is expensive'],
  [/\bsooner rather than later\b/g, 'sooner'],
  [/\bthe second(?= ?(?:[.,;)]|$))/g, 'the secondly'],
  [/\bclose to\b/g, 'near'],
  [/\bmore often\b(?! than)/g, 'more'],
  [/\bon (?:the|his|her|your|their|its) back\b/g, 'supine'],
  [/\bon (?:the|his|her|your|their|its) (?:belly|stomach|abdomen|front)\b/g, 'prone'],
  [/\b((?:advis|recommend|argu|warn|caution)[a-z]*) against\b/g, '$1 not'],
];
/**
 * `\b` knows only ASCII letters, so `(?<!\p{L})` and `(?!\p{L})` mark the edges of words here, and
 * they need the u flag. Joined words are split first because later patterns look for them apart.
 * «دو روز در میان» skips two days, so it counts one more and gives «هر 3 روز». Near the end the
 * order decides the meaning: "until" comes before the denials, and these and «نباید» before the
 * plain comparisons. «نباید از 5 گرم بیشتر شود» has to become «≼ 5 گرم» before the plain step can
 * make it «≻ 5 گرم», the opposite.
 */
const persianForms: Step[] = [
  // «دوساله», «صدمیلی‌گرمی».
  [
    new RegExp(
      `(?<!\\p{L})(?!سیروز)((?:(?:${hundreds}|${tens})?و)?(?:${anyNumber}))(?=(?:${counted})(?:ه|ی|گی)?(?<!باره)(?!\\p{L}))`,
      'gu',
    ),
    '$1 ',
  ],
  // «بیست‌وهفتم», «هفتادوپنج».
  [new RegExp(`(?<!\\p{L})(${hundreds}|${tens}) ?و ?(?=(?:سوم|(?:${anyNumber})(?:م|مین)?)(?!\\p{L}))`, 'gu'), '$1 و '],
  [/(?<=واحد(?: ?های)?) بین ?المللی/g, ''],
  [/(?<!\p{L})ده ?ها سال(?!\p{L})/gu, 'دهه ها'],
  [/(?<!\p{L})ده ?ها (?=بار|نوبت|دفعه|مرتبه)/gu, 'چندین '],
  [/(?<!\p{L})هزارم (?=ثانیه|گرم|متر|لیتر)/gu, 'میلی '],
  [/(?<!\p{L})(دو|سه) ?چندان/gu, '$1 برابر'],
  [/(?<!\p{L})واحد درصد/gu, 'درصد'],
  [/(?<!\p{L})ترند(?!\p{L})/gu, 'تر هستند'],
  // «چهارتای بعدی».
  [new RegExp(`(?<!\\p{L})(${anyNumber}) ?تا(?:یی|ی)?(?!\\p{L})(?! (?:\\d|${anyNumber}|حد|نزدیک|بیش))`, 'gu'), '$1 عدد'],
  [new RegExp(`(?<=(?:\\d|(?<!\\p{L})(?:${anyNumber}|نیم|نصف)) )شبانه ?روز(?:ی|ه)?(?!\\p{L})`, 'gu'), 'روز'],
  [/(?<!\p{L})ربع(?: ?ساعت)? به ربع(?: ?ساعت)?(?!\p{L})/gu, 'هر 15 دقیقه'],
  [/(?<!\p{L})نیم ?ساعت به نیم ?ساعت(?!\p{L})/gu, 'هر نیم ساعت'],
  // «دو سالش نشده».
  [/(?<=(?<!\p{L})(?:سال|ماه))(?:ش|شان)(?= (?:ن|تمام|کامل|هم))/gu, ''],
  [new RegExp(`(?<!\\p{L})(${amount}) زیر صفر`, 'gu'), 'منفی $1'],
  [/(?<!\p{L})سه ماه(?= (?:اول|نخست|دوم|سوم|آخر|پایانی) (?:ی )?(?:بارداری|حاملگی|آبستنی))/gu, 'تریمستر'],
  [/(?<!\p{L})(بر|باز|در|فرو)نمی(?!\p{L})/gu, '$1 نمی'],
  // To think little of something, and not "at least".
  [/دست ?کم (?=(?:ن?می )?[نب]?(?:گرفت|گیر))/g, 'نادیده '],
  [/(?<!\p{L})با تاخیر(?!\p{L})/gu, 'دیر تاخیر'],
  [/(?<!\p{L})کم کم(?!\p{L})/gu, 'بتدریج'],
  [/(?<!\p{L})یک (?=باره|دفعه)/gu, 'یک'],
  [/(?<!\p{L})غیر از/gu, 'بجز از'],
  [/به (?:حد|اندازه|سطح)(?: ی)? ([^.،؛]{1,25}) نمی ?رس(?:د|ند|ید)(?!\p{L})/gu, 'کمتر از $1 است'],
  [/صرف ?نظر (?=(?:ن?می )?[نب]?(?:کرد|کن|شد|شو))/g, 'قطع '],
  // "Until proved otherwise".
  [/(?<!\p{L})مگر (?:آن ?که|این ?که) خلاف(?=[^.،؛]{0,12} (?:ثابت|اثبات))/gu, 'تا خلاف'],
  [/(?<!\p{L})مگر (?:آن ?که|این ?که|که|در)?/gu, 'اگر نه '],
  [
    new RegExp(`دهه (?:ی )?(${persianDecades.join('|')})(?: (?:یا|و|تا) (${persianDecades.join('|')}))?(?!\\p{L})`, 'gu'),
    (_all, first, last) => yearsOf(persianDecades, first, last),
  ],
  [
    new RegExp(`(?<![\\p{L}\\d])(${ones}|ده|\\d+) دهه(?! ?(?:ی )?(?:اول|دوم|سوم))`, 'gu'),
    (_all, some) => `${10 * (Number(some) || `${ones}|ده`.split('|').indexOf(some) + 1)} سال`,
  ],
  // "Suggests X rather than Y".
  [/(?<!\p{L})بیشتر ([^.؛،;]{3,60} (?:است|اند|بود|بودند|دارد|دارند|دهد|دهند|کند|کنند|شود|شوند) )تا(?= \p{L})/gu, '$1بجای'],
  [
    /(?<!\p{L})(زود ?تر|دیر ?تر|سریع ?تر|تند ?تر|کند ?تر|آهسته ?تر|پهن ?تر|عریض ?تر|باریک ?تر|ضخیم ?تر|نازک ?تر|عمیق ?تر|قوی ?تر|ضعیف ?تر|سنگین ?تر|سبک ?تر) از(?= \p{L})(?! (?:یک|دو|سه|چهار|پنج|شش|ده) )/gu,
    '$1 ≶',
  ],
  // "Unlikely".
  [/(?<!\p{L})احتمال (?=[^.،؛]{0,40}(?<!\p{L})(?:کم|اندک|ناچیز)(?!\p{L}))/gu, 'بعید احتمال '],
  // «چه علامت داشته باشند چه نداشته باشند».
  [/(?<=(?<!\p{L})(?:چه|خواه) [^.؛،;]{3,40} )(?:چه|خواه) (?:نه|ن[آ-ی]+)(?: باش[آ-ی]+)?/gu, ''],
  // «مشخص کنید باردار است یا نه».
  [/(?<=\S \S+ \S+) یا (?:نه|خیر)(?= ?(?:[.،؛]|$))/g, ''],
  [/بیش از (?:حد|اندازه)/g, 'خیلی'],
  // "Smaller than a pea".
  [/به (?:اندازه|بزرگی|شدت) (?:ی )?([^.،؛]{1,15}?)(?: هم)? نیست/g, 'کمتر از $1 است'],
  [/کمتر (?!از)([^.،؛]{1,20}) نیست/g, 'برابر $1 است'],
  // "As good as".
  [/(?<!\p{L})(?:چیزی کم|(?:دست ?)?کمی از [^.،؛]{1,40}) ندارد/gu, 'برابر است'],
  [/(?<!\p{L})در صورت(?= )/gu, 'اگر'],
  [/(?<!\p{L})به صورت(?= (?!گسترش|سرایت|ضربه|آسیب|ن?(?:زن|مال|بمال)))/gu, 'بصورت'],
  [/(?<!\p{L})به پشت(?= [^.،؛]{0,12}(?:خواب|دراز|قرار))/gu, 'طاقباز'],
  [/از دست (?:رفتن|دادن) هوشیاری/g, 'بیهوشی'],
  [/(?<!\p{L})از دست (?=(?:ن?می )?ن?(?:ده|داد|رود|رفت))/gu, 'ازدست '],
  // The radius and the ulna.
  [/زند زبرین/g, 'رادیوس'],
  [/زند زیرین/g, 'اولنا'],
  [/راست ?روده/g, 'رکتوم'],
  [/(?<!\p{L})(صدا|گریه|جیغ)(?: ?(?:ی|ه|های?))?(?: با صدای)? زیر(?!\p{L})/gu, '$1 بالا'],
  [/از خواب (?=بر ?(?:خاست|(?:می ?)?خیز)|بیدار|بلند|پا ?(?:شد|می))/g, 'بیدار '],
  [/(?<!\p{L})(?:در|بر) اثر(?!\p{L})/gu, 'به علت'],
  // «پرپروتئین», «کم‌نمک».
  [
    /(?<!\p{L})(پر|کم) ?(?=(?:پروتئین|نمک|سدیم|پتاسیم|کالری|فیبر|کربوهیدرات|قند|دوز)(?!\p{L}))/gu,
    (_all, much) => (much === 'پر' ? 'بالا ' : 'پایین '),
  ],
  // No limit, as in «۵ سال به بالا».
  [
    new RegExp(`(?<!(?:\\d|(?<!\\p{L})(?:${anyNumber}))(?: [آ-ی]+){0,3} )(?<!\\p{L})به (?=(?:بالا|پایین)(?!\\p{L}))`, 'gu'),
    'رو به ',
  ],
  [/(?<!\p{L})افت (?=(?:[آ-ی]+ )?فشار)/gu, 'افت کمفشاری '],
  // "Falsely high".
  [/از (?:(?:مقدار|میزان|حد|سطح|عدد) )?واقعی(?! و)/g, 'از کاذب'],
  // Beside, and not "put aside".
  [/(?<!\p{L})در کنار/gu, 'همراه '],
  [/(?<!\p{L})طاق باز/gu, 'طاقباز'],
  [
    /(?<!\p{L})(خلاف )?(?:جهت )?(?:حرکت )?عقربه(?: های?)?(?: ساعت)?(?!\p{L})/gu,
    (_all, against) => (against ? 'پادساعتگرد' : 'ساعتگرد'),
  ],
  // Flexed forward, but extended backward.
  [/به عقب خم(?!\p{L})/gu, 'به عقب کج'],
  [/(?<!\p{L})بی (?=حس|هوش|هواز|خواب|قرار|اختیار|اشتها|خطر|ضرر|فاید|هود|درنگ|حرکت)/gu, 'بی'],
  [/(?<!\p{L})بر (?=[^.،؛]{1,30} (?:ترجیح|ارجح|مقدم|برتری|اولویت|تقدم))/gu, 'بجای '],
  [/(?<!\p{L})(?:روی|به) شکم(?= [^.،؛]{0,12}(?:ن?می )?(?:ن?ب?خواب|دراز|قرار))/gu, 'دمر'],
  [/(دهه (?:ی )?)(?:19|20)(?=\d0)/g, '$1'],
  [/(?<=\d )برابر(?: با)? (?=\d)/g, 'مساوی '],
  [/(?<!\p{L})غیر (?!از)(?=\p{L})/gu, 'غیر'],
  // «یک روز بخورید و یک روز نخورید».
  [
    /(?<!\p{L})یک (روز|شب|هفته|ماه) ((?:[^ .؛]+ ){0,7}?)(?:[،و] ?)?(?:یک \1|\1 بعد)(?: هم)? (?:نه|ن(?:می )?(?:خور|ده|زن|کن|مال|گیر|شو|پوش)[آ-ی]*)(?!\p{L})/gu,
    'هر 2 $1 $2',
  ],
  [
    /(?<!\p{L})(?:(یک|1|دو|2|سه|3) )?(ساعت|روز|شب|صبح|عصر|هفته|ماه|فصل|سال|شیفت|بار|نوبت|وعده|دوز|جلسه|ویزیت) ?در ?میان(?!\p{L})/gu,
    (_all, left = '1', of) => `هر ${/[23]/.test(left) ? Number(left) + 1 : ({ دو: 3, سه: 4 }[left as string] ?? 2)} ${of}`,
  ],
  [/(?<!\p{L}|در )هر (?:24|بیست و چهار) ساعت(?: یک ?بار)?/gu, 'روزانه'],
  [/(?<!\p{L})هر دهه(?!\p{L})/gu, 'هر 10 سال'],
  [/(?<=\d) ?کیلو ?گرم (?:بر|در|به ازای هر) متر ?مربع/g, ''],
  // «دو ساعت و نیم».
  [/ (ساعت|سال|ماه|روز|هفته|دقیقه|لیتر|متر|گرم|کیلو|سانت|قرص|برابر|درجه) و ?نیم(?:ه(?! ?عمر)|گی)?(?!\p{L})/gu, ' و نیم $1'],
  // As machines write it.
  [/(?<!\p{L})هر (?:دیگر (روز|هفته|ماه)|(روز|هفته|ماه) دیگر)/gu, 'هر 2 $1$2'],
  // «روزی دو بار», «هفته‌ای یک قرص».
  [
    /(?<!\p{L})(?:(روز|شب|ماه|فصل|سال|ساعت)ی|(هفته|دقیقه|ثانیه) ?ای) (?=\d|(?:بار|نیم|نصف|یک|دو|سه|چهار|پنج|شش|هفت|هشت|نه|ده|چند|حداقل|حداکثر|دست ?کم|بیش|بیشتر|کمتر)(?!\p{L}))/gu,
    'هر $1$2 ',
  ],
  // «یک‌ونیم», «دوسوم».
  [/(?<=(?:یک|دو|سه|چهار|پنج|شش|هفت|هشت|نه|ده) ?)ونیم(?!\p{L})/gu, ' و نیم'],
  [/(?<!\p{L})(یک|دو|سه|چهار|پنج)(?=(?:سوم|چهارم|پنجم)(?!\p{L}))/gu, '$1 '],
  // «یک ربع» of an hour.
  [/(?<!\p{L})یک ربع(?:ه| ساعت)?(?! (?:از|قرص|دوز|لیوان))(?!\p{L})/gu, '15 دقیقه'],
  [/(?<!\p{L})سه ربع(?: ساعت)?(?! (?:از|قرص|دوز|لیوان))(?!\p{L})/gu, '45 دقیقه'],
  // «در هر ساعتی از روز»: at any time.
  [/(?<!\p{L})هر (?:ساعت|روز|وقت)ی(?= از)/gu, 'همیشه'],
  [/(?<=\d|یک|دو|سه|چهار|پنج|شش|هفت|هشت|نه|ده|دوازده) ?هفتگی(?!\p{L})/gu, ' هفته'],
  [/(?<!\p{L})سه ماهه (?:ی )?(?=اول|دوم|سوم|نخست|آخر)/gu, 'تریمستر '],
  [/(?<!\p{L})برون ده/gu, 'برونده'],
  [/(?<!\p{L})به جای(?!\p{L})/gu, 'بجای'],
  [/خود ?به ?خود/g, 'خودبخود'],
  [/(?<!\p{L})به سرعت(?! \d)/gu, 'سریع'],
  [/(?<!\p{L})به کندی/gu, 'آهسته'],
  // Words in two parts.
  [/(?<!\p{L})(خوش|بد|کم|پر|بی) (?=(?:خیم|کاری|خطر|ضرر)ی?(?!\p{L}))/gu, '$1'],
  [/(?<!\p{L})زیاد (?=(?:ن?می )?(?:کن(?!ار|تر)|کرد|شو|شد))/gu, 'افزایش '],
  [/(?<!\p{L})کم (?=(?:ن?می )?(?:کن(?!ار|تر)|کرد|شو|شد))/gu, 'کاهش '],
  [/(?<!\p{L})کند (?=(?:ن?می )?(?:کن(?!ار|تر)|کرد|شو|شد))/gu, 'آهسته '],
  [/کیسه (?:ی )?صفرا/g, 'کیسهصفرا'],
  [/دست کم/g, 'دستکم'],
  // Between doses.
  [/(?<!\p{L})(فاصله|بین)((?: [آ-ی]+)?) دو (?=نوبت|دوز|بار|وعده|تزریق|آمپول|قرص|جلسه)/gu, '$1$2 '],
  // «با بالا رفتن سن» is "with age".
  [/(?:بالا رفتن|افزایش) سن(?!\p{L})/gu, 'سن'],
  [/(?<!\p{L})و (?:بعد|پس)(?! از)(?!\p{L})/gu, 'و سپس'],
  [/(?<!\p{L})از (?:آن|این) (?:به بعد|پس)(?!\p{L})/gu, 'سپس'],
  [/(?:عادت|خونریزی) ماهانه/g, 'قاعدگی'],
  [/خونریزی ?دهنده/g, 'هموراژیک'],
  // «به ۵ نرسد», «از ۵ گذشته», «از ۵ میلی‌متر کلفت‌تر».
  [withNumber('به', '(?:هم |هنوز )?ن(?:می )?رس(?:د|ند|ید|یده?)'), 'از $1 کمتر'],
  [withNumber('از', 'ن(?:می )?گذ(?:ر|ش)[آ-ی]{1,4}'), 'از $1 بیشتر نباشد'],
  [withNumber('از', '(?:می )?ب?گذ(?:ر|شت)[آ-ی]{0,3}'), 'از $1 بیشتر'],
  [withNumber('از', persianMore), 'از $1 بیشتر'],
  [withNumber('از', persianLess), 'از $1 کمتر'],
  // «از ۴ گرم بیشتر»: the comparison around its number.
  // «تا زمانی که از ۷ بالاتر نرود»: until it exceeds 7.
  [new RegExp(`(تا (?:زمانی|وقتی|هنگامی) که [^.؛،;]{0,60}?)${aroundNumber(`${more}${deniedBehind}`).source}`, 'gu'), '$1≻ $2 '],
  [aroundNumber(`${more}${deniedBehind}`), '≼ $1 '],
  [aroundNumber(`${less}${deniedBehind}`), '≽ $1 '],
  [new RegExp(`(?<!\\p{L})(?:نباید|نگذارید) ([^.؛،;]{0,60}?)${aroundNumber(more).source}`, 'gu'), '$1 ≼ $2 '],
  [new RegExp(`(?<!\\p{L})(?:نباید|نگذارید) ([^.؛،;]{0,60}?)${aroundNumber(less).source}`, 'gu'), '$1 ≽ $2 '],
  // «نباید کمتر از نصف قرص خورده شود».
  [new RegExp(`(?<!\\p{L})(?:نباید|نگذارید) ([^.؛،;]{0,40}?)${persianLess} از${noGroup}`, 'gu'), '$1≽ '],
  [new RegExp(`(?<!\\p{L})(?:نباید|نگذارید) ([^.؛،;]{0,40}?)(?:بیش|فراتر|${persianMore}) از${noGroup}`, 'gu'), '$1≼ '],
  // «نباید بیش از ۷ روز و بیش از ۱۰ میلی‌گرم».
  [new RegExp(`(≼ [^.؛،;]{1,30}? و )(?:بیش|${persianMore}) از`, 'g'), '$1≼ '],
  // «بیشتر از ۳ میلی‌متر نیست».
  [deniedNumber(`(?:بیش|${persianMore})`), '≼ $1'],
  [deniedNumber(persianLess), '≽ $1'],
  // «سه ماه تمام نشده».
  [
    new RegExp(
      `(?<!\\p{L})(?:هنوز )?(${amount}(?:سال|ماه|هفته|روز|ساعت|دقیقه)(?:ه|ش|شان)?) (?:هم |تمام |کامل )?نشده(?!\\p{L})`,
      'gu',
    ),
    '≺ $1 است',
  ],
  [aroundNumber(more), '≻ $1 '],
  [aroundNumber(less), '≺ $1 '],
  [/شبانه روز(?:ی)?/g, 'شبانروز ساعت روز'],
];

/** A text in plain spelling with its short forms written out, and with one way to say what both languages say in many. */
export function inFull(plain: string): string {
  // Two Latin letters in a row are asked for, so a single one, like the unit in «5 g», doesn't
  // bring in the English steps. A Persian text with "mg" in it does go through them. Capitals
  // don't count here, nor do the patterns match them.
  const text = /[a-z]{2}/.test(plain) ? apply(plain, englishForms) : plain;
  // A mixed text goes through both lists, English first. The short forms come last and without a
  // condition, so a bare "½" is still written out, and the «هزار» they write for cell counts isn't
  // taken up by the Persian steps, which treat it as a number. Nothing is trimmed afterwards: the
  // result may have spaces at its ends or several in a row.
  return apply(/[آ-ی]/.test(text) ? apply(text, persianForms) : text, shortForms);
}

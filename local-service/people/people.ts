import { expertises } from './expertises.ts';
import { idOf, nameOf, type Person } from './person.ts';

/** Password of every account that has one; the accounts exist on this machine only. */
export const samplePassword = 'talvora';

interface AccountKind {
  /** A phone number or user name that begins so belongs to this kind; the rest is free. */
  begins: string;
  says: string;
  accounts: Partial<Person>[];
}

const [cardiology] = expertises;
const complete = { expertiseId: cardiology._id, expertiseName: cardiology.title };
const noProfile = { firstName: '', lastName: '', isNew: true };

export const phoneKinds: AccountKind[] = [
  { begins: '0912', says: 'complete profile', accounts: [complete] },
  { begins: '0914', says: 'two accounts on one number', accounts: [complete, complete] },
  { begins: '0915', says: 'support staff', accounts: [{ ...complete, isStaff: true }] },
  { begins: '0917', says: 'asks for the password instead of a code', accounts: [{ ...complete, password: samplePassword }] },
  { begins: '09', says: 'anything else: new here, completes the profile first', accounts: [noProfile] },
];

export const nameKinds: AccountKind[] = [
  { begins: 'reader', says: 'complete profile', accounts: [{ ...complete, password: samplePassword, phone: '0918' }] },
  { begins: 'nophone', says: 'no phone number yet', accounts: [{ ...complete, password: samplePassword }] },
  { begins: 'nopassword', says: 'signs in by a code to the phone', accounts: [{ ...complete, phone: '0919' }] },
];

/** "+98 912…", "98912…" and "912…" are 0912…; numbers of other countries keep their digits. */
export function localPhone(typed: string): string {
  const digits = typed.replace(/\D/g, '').replace(/^00/, '');
  return /^(98|0)?9\d{9}$/.test(digits) ? `0${digits.slice(-10)}` : digits;
}

/** Seven digits that differ from name to name. */
const digitsOf = (id: string) => String(parseInt(id.slice(0, 10), 16) % 10_000_000).padStart(7, '0');

function makeAccounts(kind: AccountKind, key: string, isPhone: boolean): Person[] {
  return kind.accounts.map((given, place) => {
    const id = idOf(`${key}/${place}`);
    return {
      id,
      username: isPhone ? `${key}${place ? `-${place + 1}` : ''}` : key,
      countryCode: '+98',
      ...nameOf(id),
      expertiseId: '',
      expertiseName: '',
      password: null,
      isStaff: false,
      isNew: false,
      joinedAt: new Date(),
      ...given,
      phone: isPhone ? key : given.phone ? given.phone + digitsOf(id) : '',
    };
  });
}

/** Everybody this service knows. An account is made the first time its number or name is used. */
export class People {
  private readonly known = new Map<string, Person[]>();

  withPhone(typed: string): Person[] {
    const phone = localPhone(typed);
    const owners = this.ownersOf(phone);
    if (owners.length) return owners;
    const kind = phoneKinds.find(({ begins }) => phone.startsWith(begins));
    return kind && phone.length === 11 ? this.remember(phone, kind, true) : [];
  }

  named(typed: string): Person | null {
    const name = typed.trim().toLowerCase();
    const own = this.all().find((person) => person.username === name);
    if (own) return own;
    const kind = nameKinds.find(({ begins }) => name.startsWith(begins));
    return kind ? this.remember(name, kind, false)[0] : null;
  }

  /** Accounts in use with this number; none is made. */
  ownersOf(phone: string): Person[] {
    return this.all().filter((person) => person.phone === phone);
  }

  private all(): Person[] {
    return [...this.known.values()].flat();
  }

  private remember(key: string, kind: AccountKind, isPhone: boolean): Person[] {
    const accounts = makeAccounts(kind, key, isPhone);
    this.known.set(key, accounts);
    return accounts;
  }
}

import { createHash } from 'node:crypto';

export interface Person {
  id: string;
  username: string;
  phone: string;
  countryCode: string;
  firstName: string;
  lastName: string;
  expertiseId: string;
  expertiseName: string;
  /** Null for those who sign in by code only. */
  password: string | null;
  isStaff: boolean;
  /** Came with this number for the first time. */
  isNew: boolean;
  joinedAt: Date;
}

/** The same number or name is the same person after every start. */
export const idOf = (key: string) => createHash('sha1').update(key).digest('hex').slice(0, 24);

const firstNames = ['سارا', 'امیر', 'نیلوفر', 'رضا', 'مریم', 'کاوه', 'الهام', 'بهرام', 'شیرین', 'پویا'];
const lastNames = ['احمدی', 'کریمی', 'رستمی', 'مرادی', 'صادقی', 'نوری', 'کاظمی', 'شریفی', 'فرهادی', 'یوسفی'];

/** A name for an account made on demand, so that lists of people read as such. */
export function nameOf(id: string): Pick<Person, 'firstName' | 'lastName'> {
  const number = parseInt(id.slice(0, 8), 16);
  return { firstName: firstNames[number % 10], lastName: lastNames[Math.floor(number / 10) % 10] };
}

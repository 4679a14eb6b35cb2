const units = ['B', 'KB', 'MB', 'GB', 'TB'];
const mebibyte = 1024 ** 2;
const gibibyte = 1024 ** 3;

/** "1.5 KB"; a dash for nothing. */
export function formatBytes(bytes?: number | null): string {
  if (!bytes || !(bytes > 0)) return '—';
  const unit = units.findIndex((_, place) => bytes < 1024 ** (place + 1));
  const place = unit < 0 ? units.length - 1 : unit;
  if (place === 0) return `${Math.round(bytes)} B`;
  return `${(Math.round((bytes / 1024 ** place) * 10) / 10).toFixed(1)} ${units[place]}`;
}

/** Large sizes also in MB, in which file managers and data plans count. */
export function formatBytesWithMbDetail(bytes?: number | null): string {
  const text = formatBytes(bytes);
  return bytes && bytes >= gibibyte ? `${text} (${Math.round(bytes / mebibyte)} MB)` : text;
}

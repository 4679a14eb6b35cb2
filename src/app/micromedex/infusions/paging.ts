import { signal } from '@angular/core';

export const tpnPageSizes = [10, 25, 50];

export const pageCount = (rows: number, size: number) => Math.max(1, Math.ceil(rows / size));

/** Which page of a table is open. It outlives the table's tab. */
export class Paging {
  private readonly wanted = signal(1);
  readonly size = signal(tpnPageSizes[0]);

  /** The wanted page, or the last one when filters have left fewer. */
  pageOf(rows: number): number {
    return Math.min(this.wanted(), pageCount(rows, this.size()));
  }

  setPage(page: number): void {
    this.wanted.set(Math.max(1, page));
  }

  setSize(size: number): void {
    this.size.set(size);
    this.wanted.set(1);
  }

  slice<Row>(rows: readonly Row[]): readonly Row[] {
    const first = (this.pageOf(rows.length) - 1) * this.size();
    return rows.slice(first, first + this.size());
  }
}

import type { AuthService } from './auth.service';

/**
 * A value that lasts as long as the app, for the person who left it. The next one on the same device does not find it;
 * what a guest has begun goes on after signing in.
 */
export class KeptForPerson<T> {
  private kept: T;
  private isOwner = () => true;

  constructor(
    private readonly auth: AuthService,
    private readonly empty: () => T,
  ) {
    this.kept = empty();
  }

  get(): T {
    if (!this.isOwner()) this.kept = this.empty();
    return this.kept;
  }

  set(value: T): void {
    this.kept = value;
    this.isOwner = this.auth.session ? this.auth.whileSameUser() : () => true;
  }
}

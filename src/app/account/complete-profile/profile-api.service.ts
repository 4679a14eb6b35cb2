/*
 * Turns the profile page's two needs, finding an expertise and saving the profile, into calls of
 * ApiClient. Searches come back as a plain list with text ids, whereas the reply to a save is
 * handed on as it came, for the caller to judge.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import type { ServerReply } from '../../core/transport/server-reply';

/** One field of expertise of the server's list. */
export interface ExpertiseOption {
  _id: string;
  title: string;
}

interface CompleteProfileRequest {
  token: string;
  firstName: string;
  lastName: string;
  phone: string;
  expertiseId: string;
}

export interface CompleteProfileReply extends ServerReply {
  user?: {
    id?: string | number;
    firstName?: string;
    lastName?: string;
    phone?: string;
    /**
     * May come as a number, so whoever stores it has to turn it into text first.
     */
    expertiseId?: string | number;
    expertiseName?: string;
  };
}

@Injectable({ providedIn: 'root' })
export class ProfileApiService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);

  /** Without a query the server lists what it finds fit to begin with. */
  searchExpertise(query: string): Observable<ExpertiseOption[]> {
    const value = query.trim();
    const filter = { 'filter[field]': 'title', 'filter[operator]': 'contains', 'filter[value]': value };
    // Blanks alone count as no query and send no filter. A null answer becomes an empty list, and
    // an _id of 12 becomes '12', which fits the form's text control.
    return this.api
      .get<{ _id: unknown; title: string }[] | null>('/admin/expertise/autoComplete', value ? filter : undefined)
      .pipe(map((found) => (found ?? []).map(({ _id, title }) => ({ _id: String(_id), title }))));
  }

  completeProfile(firstName: string, lastName: string, phone: string, expertiseId: string): Observable<CompleteProfileReply> {
    // Read at the moment of the call and sent in the body, beside the fields.
    const token = this.auth.session?.user.token ?? '';
    const request: CompleteProfileRequest = { token, firstName, lastName, phone, expertiseId };
    return this.api.postPlain('/cursor/completeProfile', request);
  }
}

import { Injectable } from '@angular/core';

/**
 * The one door to the content of books: lists, articles, figures, highlights, history and searches. Each family
 * of calls is a class of its own in this folder; here stands one line for each call.
 */
@Injectable({ providedIn: 'root' })
export class BookService {}

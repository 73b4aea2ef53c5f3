/*
 * Keeps the handlers that services register and picks the one for a method and path. Registration
 * files a fixed path in a map and a path with `:name` pieces in a list. A lookup tries the map
 * first, then walks the list and compares piece by piece, collecting the named values on the way.
 */
import type { Handler, RouteOptions, Routes } from './service';

export interface Route {
  readonly handler: Handler;
  readonly options: RouteOptions;
  readonly params: Readonly<Record<string, string>>;
}

interface Pattern {
  readonly method: string;
  readonly pieces: readonly string[];
  readonly handler: Handler;
  readonly options: RouteOptions;
}

/** Finds the handler of a path. A path without `:name` pieces wins over one with them. */
export class Router implements Routes {
  /**
   * Keyed by method and path together, such as `GET /a/b`, so one path can answer several methods.
   */
  private readonly plain = new Map<string, Pattern>();
  private readonly patterns: Pattern[] = [];

  get(path: string, handler: Handler, options?: RouteOptions): void {
    this.add('GET', path, handler, options);
  }

  post(path: string, handler: Handler, options?: RouteOptions): void {
    this.add('POST', path, handler, options);
  }

  put(path: string, handler: Handler, options?: RouteOptions): void {
    this.add('PUT', path, handler, options);
  }

  patch(path: string, handler: Handler, options?: RouteOptions): void {
    this.add('PATCH', path, handler, options);
  }

  delete(path: string, handler: Handler, options?: RouteOptions): void {
    this.add('DELETE', path, handler, options);
  }

  find(method: string, path: string): Route | undefined {
    const plain = this.plain.get(`${method} ${path}`);
    if (plain) return { ...plain, params: {} };
    const pieces = path.split('/');
    // Tried in the order they were added: when two patterns fit, the earlier one answers.
    for (const pattern of this.patterns) {
      const params = pattern.method === method ? match(pattern.pieces, pieces) : undefined;
      if (params) return { ...pattern, params };
    }
    return undefined;
  }

  private add(method: string, path: string, handler: Handler, options: RouteOptions = {}): void {
    const pattern = { method, pieces: path.split('/'), handler, options };
    if (path.includes('/:')) {
      this.patterns.push(pattern);
      return;
    }
    const key = `${method} ${path}`;
    // Fails at registration, so that a second service can't silently replace the first.
    if (this.plain.has(key)) throw new Error(`Two services answer ${key}`);
    this.plain.set(key, pattern);
  }
}

function match(pattern: readonly string[], pieces: readonly string[]): Record<string, string> | undefined {
  if (pattern.length !== pieces.length) return undefined;
  const params: Record<string, string> = {};
  for (const [index, wanted] of pattern.entries()) {
    const piece = pieces[index] ?? '';
    // `/users/:id` against `/users/a%2Fb` gives `id` = `a/b`: decoding after the split keeps an
    // escaped slash inside its piece. An empty piece fills no name, so `/users/` doesn't fit.
    if (wanted.startsWith(':') && piece) params[wanted.slice(1)] = decodeURIComponent(piece);
    else if (wanted !== piece) return undefined;
  }
  return params;
}

import { recordedCrashReports } from './recordedKits';

export interface ReportedUser {
  id: string;
  username?: string;
}

/** Calls that the app makes to the service that collects its crashes. */
export interface CrashReports {
  captureError(error: Error): void;
  setUser(user: ReportedUser | null): void;
  /** Takes the navigation container, so that reports name the page. */
  followNavigation(container: unknown): void;
}

export interface CrashReportOptions {
  /** The service's endpoint for this platform. Without one the calls are only recorded. */
  dsn: string;
  environment: 'development' | 'production';
  tags: Record<string, string>;
  /** Messages of errors that aren't worth a report. */
  ignored: string[];
}

/** Share of pages and requests whose times are reported, and the share of those that are also profiled. */
const TRACED = 0.2;
const PROFILED = 0.01;

/** Takes the query out of addresses: host and path say where something happened, and the rest can be private. */
const withoutQuery = (text: string): string => text.replace(/(\b(?:https?|wss?):\/\/[^\s"'?#]*)[?#][^\s"']*/gi, '$1');

const SECRET_FIELD = /^(extra|request|cookies|headers|http\.query)$/;
/**
 * Deepest level of a report that is read. Real reports are flatter; an object that contains itself would have no end.
 */
const DEEPEST = 12;

/** Copy of a report without secrets: queries of addresses, values in the code, contents of requests. */
export function withoutSecrets<T>(report: T): T {
  const clean = (value: unknown, depth: number): unknown => {
    if (typeof value === 'string') return withoutQuery(value);
    if (typeof value !== 'object' || value === null) return value;
    if (depth > DEEPEST) return undefined;
    if (Array.isArray(value)) return value.map((entry) => clean(entry, depth + 1));
    // Objects of the kit's own classes are never sent.
    if (Object.getPrototypeOf(value) !== Object.prototype) return value;
    const fields = Object.entries(value).filter(([name]) => !SECRET_FIELD.test(name));
    return Object.fromEntries(fields.map(([name, field]) => [name, clean(field, depth + 1)]));
  };
  return clean(report, 0) as T;
}

/** Keeps the phone's own part of the kit from adding whole addresses of requests to crashes that no script sees. */
const OF_PHONE = { enableNetworkBreadcrumbs: false };

/** Starts the crash reports. Comes before every other step, to see a start that fails. */
export function startCrashReports({ dsn, environment, tags, ignored }: CrashReportOptions): CrashReports {
  if (!dsn) return recordedCrashReports;
  // An import at the top would be read at every start: only a build with an endpoint shall load the kit.
  const kit: typeof import('@sentry/react-native') = require('@sentry/react-native');
  const navigation = kit.reactNavigationIntegration();
  kit.init({
    ...OF_PHONE,
    dsn,
    environment,
    sampleRate: 1,
    tracesSampleRate: TRACED,
    profilesSampleRate: PROFILED,
    enableAppHangTracking: false,
    ignoreErrors: ignored,
    integrations: [navigation],
    sendDefaultPii: false,
    // No headers are added to requests: our services sign and check what they get.
    tracePropagationTargets: [],
    beforeBreadcrumb: (breadcrumb) => (breadcrumb.category === 'console' ? null : withoutSecrets(breadcrumb)),
    beforeSend: withoutSecrets,
    beforeSendTransaction: withoutSecrets,
  });
  kit.setTags(tags);
  return {
    captureError: (error) => void kit.captureException(error),
    setUser: (user) => kit.setUser(user),
    followNavigation: (container) => navigation.registerNavigationContainer(container),
  };
}

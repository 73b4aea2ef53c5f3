import { recordedCrashReports } from './recordedKits';

export interface ReportedUser {
  id: string;
  username?: string;
}

/** What the app needs of the service that collects its crashes. */
export interface CrashReports {
  captureError(error: Error): void;
  setUser(user: ReportedUser | null): void;
  /** The navigation container, whose pages the reports name. */
  followNavigation(container: unknown): void;
}

export interface CrashReportOptions {
  /** The service's endpoint for this platform. Without one the calls are recorded. */
  dsn: string;
  environment: 'development' | 'production';
  tags: Record<string, string>;
  /** Messages of errors that aren't worth a report. */
  ignored: string[];
}

/** Of all pages and requests, and of those that are also profiled. */
const TRACED = 0.2;
const PROFILED = 0.01;

/** An address says where something happened; what stands behind its path can be anybody's. */
const withoutQuery = (text: string): string => text.replace(/(\b(?:https?|wss?):\/\/[^\s"'?#]*)[?#][^\s"']*/gi, '$1');

const SECRET_FIELD = /^(extra|request|cookies|headers|http\.query)$/;
/** A report is flatter; something that holds itself would have no end. */
const DEEPEST = 12;

/** A report without what only its sender may know: queries, values of the code and what requests hold. */
export function withoutSecrets<T>(report: T): T {
  const clean = (value: unknown, depth: number): unknown => {
    if (typeof value === 'string') return withoutQuery(value);
    if (typeof value !== 'object' || value === null) return value;
    if (depth > DEEPEST) return undefined;
    if (Array.isArray(value)) return value.map((entry) => clean(entry, depth + 1));
    // The kit's own, which it doesn't send.
    if (Object.getPrototypeOf(value) !== Object.prototype) return value;
    const fields = Object.entries(value).filter(([name]) => !SECRET_FIELD.test(name));
    return Object.fromEntries(fields.map(([name, field]) => [name, clean(field, depth + 1)]));
  };
  return clean(report, 0) as T;
}

/** What the phone's own part of the kit would add to crashes that no script sees: whole addresses of requests. */
const OF_PHONE = { enableNetworkBreadcrumbs: false };

/** Comes before everything else, to see a start that fails. */
export function startCrashReports({ dsn, environment, tags, ignored }: CrashReportOptions): CrashReports {
  if (!dsn) return recordedCrashReports;
  // Whatever is imported is read at once: only a build with an endpoint shall do that.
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
    // Our services sign and check what they get.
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

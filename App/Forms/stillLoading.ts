type Query = { error?: Error; refetch: () => Promise<unknown> };

/**
 * Refuses, in the `check` of a submission, while something hasn't come without which it would send the wrong thing, such
 * as prices in the company's own currency. What has failed is asked for again.
 *
 *     check: () => stillLoading(!currencySetting.multiCurrency && currencySetting)
 */
export function stillLoading(...missing: readonly (Query | false)[]) {
  const awaited = missing.filter((query) => !!query);
  for (const { error, refetch } of awaited) if (error) void refetch().catch(() => undefined);
  return awaited.length ? '资料还没有加载完，请稍候' : undefined;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Staking rewards of one day. `timestamp` is that of the record in the list of days. */
    EnhancedAipStakingDetailPage: { timestamp: number; qv_order_id: string; coin?: string };
    EnhancedAipAdjustParamsList: { orderId: string; quote: string };
  }
}

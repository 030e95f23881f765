export const restartApp = async () => location.reload();

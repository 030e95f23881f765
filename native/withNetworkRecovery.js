const { CodeGenerator, withMainApplication } = require('expo/config-plugins');

const NETWORK = 'com.facebook.react.modules.network';
const HTTP2 = 'okhttp3.internal.http2';

/**
 * Lets Android recover from a bad connection as safely as iPhones and browsers do.
 *
 * - Retries: if the connection is lost while a request waits for its response, Android silently sends the request again.
 *   The server may already have handled it: an item would be in the cart twice, and a renewed login would be refused. So
 *   only GET requests are retried, and those that the server has refused to handle. The others fail, and the app checks
 *   whether they took effect.
 * - Pings: a connection can die unnoticed, for example if the Wi-Fi loses the internet. Android would use it for minutes,
 *   and each request would time out.
 * - Timeout: if one of the server's addresses doesn't respond, as in a network with broken IPv6, Android would never try
 *   the others.
 */
module.exports = (config) =>
  withMainApplication(config, (android) => {
    android.modResults.contents = CodeGenerator.mergeContents({
      src: android.modResults.contents,
      comment: '//',
      tag: 'recover from a bad connection',
      anchor: /loadReactNative\(this\)/,
      offset: 1,
      // Android never retries after a `ProtocolException`. Over HTTP/1.1, it has to: it may reuse a connection that the
      // server has already closed.
      newSrc: `    ${NETWORK}.NetworkingModule.setCustomClientBuilder(
      ${NETWORK}.CustomClientBuilder { client ->
        client.pingInterval(10, java.util.concurrent.TimeUnit.SECONDS)
        client.connectTimeout(10, java.util.concurrent.TimeUnit.SECONDS)
        client.addNetworkInterceptor { chain ->
          try {
            chain.proceed(chain.request())
          } catch (error: java.io.IOException) {
            val isRefused = error is ${HTTP2}.ConnectionShutdownException ||
              (error as? ${HTTP2}.StreamResetException)?.errorCode == ${HTTP2}.ErrorCode.REFUSED_STREAM
            val mayRetry = isRefused || chain.request().method == "GET" ||
              chain.connection()?.protocol() == okhttp3.Protocol.HTTP_1_1
            throw if (mayRetry) error else java.net.ProtocolException(error.message)
          }
        }
      }
    )`,
    }).contents;
    return android;
  });

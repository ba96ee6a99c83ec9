/*
 * Provides the Finnish terms of service in the shared Wording shape, so code that can show one
 * language's array can show this one as well. Headings, paragraphs and clauses keep the order of
 * the English and Spanish texts, and bold lead-ins and links fall at the same places within them.
 * What differs is how sentences are cut into pieces: Finnish marks a noun's role by its ending, so
 * the emphasised names change form from one use to the next. The sentences are therefore written
 * out whole around each link instead of being assembled from common phrases.
 */
import { center, links, strong, type Wording } from '../../wording';

export const fi: Wording = [
  [center('KESTRAVELIN KÄYTTÖEHDOT')],
  [
    strong(
      'HUOMAA: KOHTA 10 VELVOITTAA SINUT RATKAISEMAAN RIIDAT KANSSAMME YKSILÖLLISESSÄ, SITOVASSA VÄLIMIESMENETTELYSSÄ. SE RAJOITTAA SITÄ, MITÄ VOIT VAATIA TUOMIOISTUIMESSA JA MISSÄ AJASSA VAATIMUS ON ESITETTÄVÄ, SEKÄ SULKEE POIS RYHMÄKANTEET.',
    ),
  ],
  [
    'Tämä sopimus on sinun sekä Halvornin ja sen konserniyhtiöiden (yhdessä "HVT" tai "me") välinen. Se koskee Kestravelia, tallennuslaitteellesi tarkoitettujen sovellusten kauppaamme, sekä siihen kuuluvia ohjelmistoja, verkkosivuja ja verkkopalveluja ("Palvelut").',
  ],
  [
    strong(
      'HYVÄKSYMÄLLÄ TÄMÄN SOPIMUKSEN TAI KÄYTTÄMÄLLÄ PALVELUJA SITOUDUT SIIHEN JA KOHDASSA 5 MAINITTUUN HVT:N TIETOSUOJASELOSTEESEEN. JOS ET HYVÄKSY NIITÄ, ÄLÄ KÄYTÄ PALVELUJA.',
    ),
  ],
  [
    'Voimme muuttaa tätä sopimusta. Ilmoitamme tärkeistä muutoksista ennen niiden voimaantuloa, ja käyttämällä Palveluja sen jälkeen hyväksyt ne. Palvelujen käyttäjän on oltava vähintään 18-vuotias tai asuinpaikkansa lain mukaan täysi-ikäinen.',
  ],
  [strong('1. PALVELUJEN KÄYTTÖ JA SEN RAJOITUKSET')],
  [
    'Niin kauan kuin noudatat tätä sopimusta, myönnämme sinulle henkilökohtaisen, rajoitetun ja ei-yksinomaisen oikeuden käyttää Palveluja valmistamallamme tallennuslaitteella, jonka omistat tai johon sinut on kutsuttu. Et saa siirtää tätä käyttöoikeutta.',
  ],
  [
    'Palvelujen avulla voit etsiä, asentaa ja käyttää sovelluksia tallennuslaitteessasi. Osa sovelluksista on meidän ja osa muiden tekemiä. Sovelluksella voi olla omat ehtonsa, joita sovelletaan näiden lisäksi.',
  ],
  [
    'Et saa käyttää Palveluja lain rikkomiseen, muiden oikeuksien loukkaamiseen, haittaohjelmien levittämiseen tai luvattomaan järjestelmään tunkeutumiseen. Et saa häiritä, kopioida, jälleenmyydä tai takaisinmallintaa Palveluja, paitsi siltä osin kuin laki sen nimenomaisesti sallii.',
  ],
  [strong('2. MEIDÄN JA LISENSSINANTAJIEMME PIDÄTTÄMÄT OIKEUDET')],
  [
    'Palveluihin myönnetään käyttöoikeus, niitä ei myydä. Me ja lisenssinantajamme pidätämme niihin kaikki oikeudet, joita tässä sopimuksessa ei nimenomaisesti anneta sinulle. Omat tiedostosi pysyvät sinun.',
  ],
  [strong('3. MUIDEN VALMISTAJIEN LAITTEET')],
  [
    'Saatat tarvita Palvelujen käyttöön toisen valmistajan puhelimen, tietokoneen tai muun laitteen. Emme vastaa tällaisista laitteista emmekä lupaa, että Palvelut toimivat niistä jokaisen kanssa.',
  ],
  [strong('4. PÄIVITYKSET')],
  [
    'Voimme päivittää Palveluja ja tallennuslaitteesi sovelluksia myös automaattisesti ja ilmoittamatta. Päivitys voi lisätä, muuttaa tai poistaa ominaisuuksia. Tämä sopimus koskee kaikkia päivityksiä.',
  ],
  [strong('5. REKISTERÖITYMINEN, HENKILÖTIEDOT, MAKSUT JA VEROT')],
  [
    'Palvelujen käyttöön tarvitset tilin, jonka tiedot sinun on pidettävä oikeina. Keräämme tietoja tilistäsi, laitteestasi ja Palvelujen käytöstäsi siten kuin kuvataan ',
    strong('HVT:n tietosuojaselosteessa'),
    ', jonka voit lukea osoitteessa ',
    links.privacyStatement,
    '. Kun otat käyttöön toisen valmistajan sovelluksen, luovutamme tälle valmistajalle sovelluksen tarvitsemat tiedot siten kuin ',
    strong('HVT:n tietosuojaseloste'),
    ' sallii. Siihen, mitä valmistaja tiedoilla tekee, sovelletaan sen omaa käytäntöä eikä ',
    strong('HVT:n tietosuojaselostetta'),
    '.',
  ],
  [
    'Osa sovelluksista on maksullisia. Maksut käsittelee ulkopuolinen maksunvälittäjä omien ehtojensa mukaisesti. Ostot ovat lopullisia, ellei laista tai tarjouksesta muuta johdu.',
  ],
  [
    'Vastaat kaikista ostoihisi ja Palvelujen käyttöösi liittyvistä veroista ja maksuista, lukuun ottamatta tuloistamme perittäviä veroja.',
  ],
  [strong('6. KIRJAUTUMISTIETOSI')],
  [
    'Pidä käyttäjänimesi ja salasanasi salassa. Vastaat siitä, mitä tililläsi tehdään. Ilmoita meille heti, jos epäilet jonkun käyttäneen sitä ilman lupaasi.',
  ],
  [strong('7. MUIDEN SISÄLTÖ JA PALVELUT')],
  [
    'Palvelut voivat johtaa muiden sisältöön, sovelluksiin ja palveluihin, joita emme hallitse emmekä suosittele. Vastaamme loukkausilmoituksiin ja voimme sulkea toistuvasti oikeuksia loukkaavien tilit siten kuin määrätään ',
    strong('HVT:n tekijänoikeuskäytännössä'),
    ', jonka voit lukea osoitteessa ',
    links.copyright,
    '.',
  ],
  [
    'Me päätämme, mitä muiden sovelluksia tarjotaan, ja voimme milloin tahansa rajoittaa mitä tahansa niistä tai poistaa sen tarjolta. Emme lupaa, että sovellus pysyy saatavilla.',
  ],
  [strong('8. EI TAKUUTA')],
  [
    'LAIN SALLIMISSA RAJOISSA PALVELUT TARJOTAAN "SELLAISINA KUIN NE OVAT" JA "SITEN KUIN NE OVAT SAATAVILLA". EMME ANNA MITÄÄN NIMENOMAISTA TAI OLETETTUA TAKUUTA, MUKAAN LUKIEN TAKUUT MYYNTIKELPOISUUDESTA, SOPIVUUDESTA TIETTYYN TARKOITUKSEEN TAI OIKEUKSIEN LOUKKAAMATTOMUUDESTA.',
  ],
  [
    'EMME LUPAA, ETTÄ PALVELUT OVAT KESKEYTYKSETTÖMIÄ, TURVALLISIA TAI VIRHEETTÖMIÄ. SÄILYTÄ TIEDOSTOISTASI ERILLINEN KOPIO. TÄMÄ EI VAIKUTA OIKEUKSIIN, JOTKA LAKI ANTAA SINULLE KULUTTAJANA.',
  ],
  [strong('9. VASTUUNRAJOITUKSET')],
  [
    'LAIN SALLIMISSA RAJOISSA ME JA LISENSSINANTAJAMME EMME VASTAA PALVELUISTA AIHEUTUVISTA EPÄSUORISTA, SATUNNAISISTA TAI VÄLILLISISTÄ VAHINGOISTA EMMEKÄ MENETETYISTÄ TIEDOISTA TAI VOITOISTA.',
  ],
  [
    'KOKONAISVASTUUMME RAJOITTUU SUMMAAN, JONKA OLET MAKSANUT PALVELUISTA VAATIMUSTA EDELTÄNEIDEN KAHDENTOISTA KUUKAUDEN AIKANA, TAI 25 YHDYSVALTAIN DOLLARIIN, JOS SE ON SUUREMPI. MIKÄÄN TÄSSÄ EI RAJOITA VASTUUTA, JOTA EI LAIN MUKAAN VOI RAJOITTAA.',
  ],
  [strong('10. RIIDAT JA VÄLIMIESMENETTELY')],
  [
    strong('a. Riidat.'),
    ' "Riita" on mikä tahansa sinun ja meidän välinen, Palveluja tai tätä sopimusta koskeva vaatimus tai erimielisyys sen oikeudellisesta perusteesta riippumatta. ',
    strong('IMMATERIAALIOIKEUKSIEN PÄTEVYYTTÄ TAI LOUKKAAMISTA KOSKEVAT VAATIMUKSET EIVÄT OLE RIITOJA.'),
  ],
  [
    strong('b. Ilmoitus Riidasta.'),
    ' Riidan esille ottavan osapuolen on ensin ilmoitettava toiselle kirjallisesti nimensä, osoitteensa, tosiseikat ja vaatimuksensa. Kirjoita lakiosastollemme laitteesi pakkauksessa olevaan osoitteeseen. Sen jälkeen osapuolet pyrkivät 60 päivän ajan sopimaan asian epävirallisesti.',
  ],
  [
    strong('c. Sitova välimiesmenettely.'),
    ' Riidan, jota ei saada näin sovituksi, ratkaisee puolueeton välimies. ',
    strong('SINÄ JA ME LUOVUMME OIKEUDESTA SAADA RIITA TUOMARIN TAI VALAMIEHISTÖN RATKAISTAVAKSI.'),
    ' Välitystuomio on lopullinen, ja mikä tahansa toimivaltainen tuomioistuin voi panna sen täytäntöön.',
  ],
  [
    strong('d. Vähäiset vaatimukset.'),
    ' Voit sen sijaan viedä Riidan asuinpaikkasi vähäisiä vaatimuksia käsittelevään tuomioistuimeen, jos Riita täyttää sen edellytykset.',
  ],
  [
    strong(
      'e. MÄÄRÄAIKA. LAIN SALLIMISSA RAJOISSA VAATIMUS ON ESITETTÄVÄ VUODEN KULUESSA PÄIVÄSTÄ, JONA SE OLISI ENSI KERRAN VOITU ESITTÄÄ. SEN JÄLKEEN SE ON VANHENTUNUT.',
    ),
  ],
  [
    strong(
      'f. EI RYHMÄKANTEITA. JOKAINEN RIITA RATKAISTAAN ERIKSEEN. KUMPIKAAN OSAPUOLI EI SAA PANNA VIREILLE RYHMÄ- TAI EDUSTAJAKANNETTA TAI VASTAAVAA VÄLIMIESMENETTELYÄ EIKÄ LIITTYÄ SELLAISEEN.',
    ),
  ],
  [
    strong('g. Säännöt ja menettely.'),
    ' Välimiesmenettelyssä noudatetaan välityslaitoksen kuluttajasääntöjä, jotka on julkaistu osoitteessa ',
    links.arbitration,
    ' ja joita sovelletaan siltä osin kuin ne ovat tämän kohdan mukaisia.',
  ],
  [
    strong('h. Välimiesmenettelyn aloittaminen.'),
    ' Täytä välityshakemus, jonka löydät osoitteesta ',
    links.arbitration,
    '. Lähetä yksi kappale meille ja yksi välityslaitoksen toimistoon, joka mainitaan osoitteessa ',
    links.arbitration,
    ' (hakemusmaksun kera).',
  ],
  [
    strong('i. Kuulemiset.'),
    ' Kuuleminen järjestetään puhelimitse tai videoyhteydellä taikka henkilökohtaisesti lähellä kotiasi, jos välimies pitää sitä tarpeellisena. Osapuolet voivat sopia, että asia ratkaistaan pelkkien asiakirjojen perusteella.',
  ],
  [
    strong('j. Maksut.'),
    ' Maksamme välityslaitoksen ja välimiehen palkkiot ja palautamme hakemusmaksusi, ellei välimies katso vaatimustasi ilmeisen perusteettomaksi.',
  ],
  [
    strong('k. Viimeisen tarjouksemme ylittävä välitystuomio.'),
    ' Jos välimies tuomitsee sinulle enemmän kuin viimeisessä kirjallisessa tarjouksessamme, maksamme sinulle tuomitun määrän tai 1\u00a0000 Yhdysvaltain dollaria sen mukaan, kumpi on suurempi.',
  ],
  [
    strong('l. Asianajokulut.'),
    ' Kohdan 10.k tapauksessa maksamme myös kohtuulliset asianajokulusi. Emme vaadi sinua maksamaan meidän kulujamme, ellei välimies katso vaatimustasi ilmeisen perusteettomaksi.',
  ],
  [
    strong('m. Kieltäytyminen.'),
    ' Voit kieltäytyä tämän kohdan soveltamisesta ilmoittamalla siitä meille kirjallisesti 30 päivän kuluessa siitä, kun ensi kerran hyväksyit tämän sopimuksen. Sopimus pysyy tällöin muilta osin voimassa.',
  ],
  [
    strong('n. Osittainen pätemättömyys.'),
    ' Jos kohtaa 10.f ei voida panna täytäntöön jonkin Riidan osalta, sen Riidan ratkaisee tuomioistuin. Jos jotakin muuta tämän kohdan osaa ei voida panna täytäntöön, muut osat pysyvät voimassa.',
  ],
  [strong('11. VIRANOMAISKÄYTTÄJÄT')],
  [
    'Palvelut ovat yksityisin varoin kehitettyjä kaupallisia tietokoneohjelmistoja. Yhdysvaltain ja muiden valtioiden viranomaiset saavat vain ne oikeudet, jotka tämä sopimus antaa jokaiselle käyttäjälle.',
  ],
  [strong('12. VIENTIVALVONTA')],
  [
    'Sinun on noudatettava Palveluihin sovellettavia vienti- ja pakotelakeja. Et saa käyttää Palveluja sellaisessa maassa etkä luovuttaa niitä sellaiseen maahan tai sellaiselle henkilölle, jonka osalta nämä lait sen kieltävät.',
  ],
  [strong('13. KORVAUSVELVOLLISUUS')],
  [
    'Lain sallimissa rajoissa korvaat meille muiden esittämät vaatimukset, mukaan lukien kohtuulliset oikeudelliset kulut, jotka johtuvat siitä, että olet Palveluja käyttäessäsi rikkonut tätä sopimusta tai lakia.',
  ],
  [strong('14. SOPIMUKSEN PÄÄTTYMINEN')],
  [
    'Voit päättää tämän sopimuksen milloin tahansa poistamalla sovelluksesi käytöstä ja lopettamalla Palvelujen käytön. Voimme keskeyttää tai lopettaa pääsysi, jos rikot tätä sopimusta tai jos lakkautamme Palvelut.',
  ],
  ['Sopimuksen päättyessä päättyy myös käyttöoikeutesi. Kohdat 2, 5, 8–10, 13, 14 ja 17 jäävät voimaan.'],
  [strong('15. AVOIMEN LÄHDEKOODIN OSAT')],
  [
    'Palvelut sisältävät avoimen lähdekoodin ohjelmistoja, joilla on omat lisenssinsä. Jos tällainen lisenssi antaa sinulle enemmän oikeuksia kuin tämä sopimus, lisenssi on ensisijainen.',
  ],
  [strong('16. TUKI JA PALAUTE')],
  [
    'Apua Palvelujen käyttöön saat osoitteesta ',
    links.support,
    '. Toisen valmistajan sovellusta koskevissa asioissa käänny kyseisen valmistajan puoleen. Voimme käyttää meille lähettämiäsi ideoita ja palautetta vapaasti ja korvauksetta.',
  ],
  [strong('17. YLEISET MÄÄRÄYKSET')],
  [
    'Tämä on koko sinun ja meidän välinen Palveluja koskeva sopimus. Jos jotakin sen osaa ei voida panna täytäntöön, muut osat pysyvät voimassa. Emme luovu oikeudesta jättämällä sen käyttämättä. Et saa siirtää tätä sopimusta; me voimme siirtää sen seuraajallemme. Sopimukseen sovelletaan rekisteröidyn kotipaikkamme lakia, mikä ei kuitenkaan poista asuinpaikkasi pakottavan lainsäädännön antamaa suojaa.',
  ],
  ['Päivitetty viimeksi: heinäkuu 2018'],
];
